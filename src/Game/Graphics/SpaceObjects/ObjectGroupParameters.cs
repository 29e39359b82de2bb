using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What a designer sets for one kind of thing that floats about outside the ship.</summary>
public sealed class ObjectGroupParameters
{
    public bool deshabilitarGrupo;

    /// <summary>How many there are in a level of usual size.</summary>
    public int numero;

    public ObjetosEspacioPosition capa;

    public bool rotacion;
    public RotationMode direccionRotacion;

    /// <summary>Speeds to pick from, instead of any between the least and the greatest. The same below.</summary>
    public float[] utilizarVelocidadRotacionFijas = [];
    public float velocidadRotacionMin;
    public float velocidadRotacionMax;

    public bool desplazamiento;
    public float[] utilizarVelocidadesDesplazamientoFijas = [];
    public float velocidadDesplazamientoMin;
    public float velocidadDesplazamientoMax;

    /// <summary>In degrees: 0 is up, 90 right.</summary>
    public float[] utilizarAnguloDesplazamientoFijas = [];
    public float anguloDesplazamientoMin;
    public float anguloDesplazamientoMax;

    /// <summary>Starts each round faster and slows down.</summary>
    public bool desplazamientoInicial;
    public float velocidadDesplazamientoInicialMin;
    public float velocidadDesplazamientoInicialMax;
    public float velocidadDesplazamientoInicialDesacceleracionMin;
    public float velocidadDesplazamientoInicialDesacceleracionMax;

    /// <summary>Debris: comes out when something has crashed.</summary>
    public bool grupoEmpiezaDeshabilitado;

    /// <summary>They start around this point; without one they are spread over the level.</summary>
    public SceneObject? posicionInicial;
    public Vector2 variacionPosicionInicial;

    public Mesh[] tiposDeObjeto = [];
}
