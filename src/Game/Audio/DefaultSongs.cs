namespace NightShift.Game;

/// <summary>Which song a scene starts with. Scenes of the same level number, such as another version of a level, share it.</summary>
public static class DefaultSongs
{
    public static string Find(string aScene, Func<string, int> aGetChapter, Func<string, int> aGetNumber)
    {
        var level = aGetNumber(aScene);
        return aScene switch
        {
            "Init" => "",
            "Menu" => "19-MenuBrakkis",
            _ => aGetChapter(aScene) switch
            {
                1 => FindInChapter1(),
                2 => "2-EntranyesNau",
                3 => FindInChapter3(),
                4 => FindInChapter4(),
                5 => FindInChapter5(),
                6 => aScene == "NivellNegre3" ? "17-TensionBrakkis" : "15-AuroraSubmergida",
                7 => FindInChapter7(),
                8 => aScene is "NivellRun1" or "KLevel9" ? "23-AireFresco" : "22-BossBrakkis",
                _ => "1-ZonaResidencial",
            },
        };

        bool IsLevelOf(params ReadOnlySpan<string> aScenes)
        {
            foreach (var scene in aScenes)
            {
                if (aGetNumber(scene) == level)
                    return true;
            }
            return false;
        }

        bool IsBefore(string aOther) => level < aGetNumber(aOther);

        string FindInChapter1()
        {
            if (IsLevelOf("NivellPossibilitat1"))
                return "14-MarxenIntro";
            if (IsLevelOf("NivellNarratiu1PAINT", "NivellNarratiu1"))
                return "8-Marxen";
            return IsLevelOf("NivellAtac1") ? "9-Tensio" : "1-ZonaResidencial";
        }

        string FindInChapter3()
        {
            if (IsBefore("NivellEsquematic2Doble") || IsLevelOf("NivellEsquematic2Doble"))
                return "5-PlatoBoig";
            if (IsBefore("NivellAracnid1"))
                return "10-Vacio";
            if (IsBefore("NivellEstret2"))
                return "9-Tensio";
            if (IsBefore("Nivell2") || IsLevelOf("Nivell2"))
                return "5-PlatoBoig";
            if (IsBefore("NivellUltorTonto") || IsLevelOf("NivellUltorTonto"))
                return "10-Vacio";
            return aScene == "NivellBoss1" ? "13-PlatoBoigTensio" : "9-Tensio";
        }

        string FindInChapter4()
        {
            if (IsLevelOf("NivellSoldat3"))
                return "6-TemaEmotiu";
            if (IsLevelOf("NivellEspacial4", "NivellVacioSoldat", "NivellBomba4", "NivellSagittaInferno", "NivellDuel2"))
                return "10-Vacio";
            return IsBefore("NivellEmboscada2") ? "4-Ragnarock" : "9-Tensio";
        }

        string FindInChapter5()
        {
            if (aScene == "NivellSalaNucli")
                return "8-Marxen";
            if (IsBefore("NivellObstacles4"))
                return "3-Laboratoris";
            if (IsBefore("NivellExperiment2"))
                return "2-EntranyesNau";
            if (IsBefore("NivellExperiment1"))
                return "6-TemaEmotiu";
            if (IsBefore("NivellAracnidFoc3"))
                return "8-Marxen";
            if (IsBefore("NivellAracnidFoc1"))
                return "3-Laboratoris";
            return IsBefore("NivellFinal3") || IsBefore("NivellFinal2") ? "9-Tensio" : "10-Vacio";
        }

        string FindInChapter7()
        {
            if (level > aGetNumber("NivellNegre7"))
                return "20-TriumfoBrakkis";
            return aScene is "NivellAigua5" or "NivellNeosagitta2" or "NivellAigua2" or "NivellCebo1" or "NivellNegre7"
                ? "18-EmotiuBrakkis"
                : "16-AuroraSalvaje";
        }
    }
}
