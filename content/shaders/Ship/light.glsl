// The level's light is a small picture of the whole grid. Lengths are in tiles.
uniform vec4 _Grid;
uniform vec4 _PerTile;
uniform sampler2D _Light;

vec2 placeOnGrid() { return (world - _Grid.xy) * _Grid.zw; }

vec3 lightAt(vec2 at) { return textureLod(_Light, at * _PerTile.xy, 0.0).rgb; }
