// The picture in the colour of the material.
vec4 shade()
{
    return picture(uv) * color;
}
