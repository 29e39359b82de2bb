#include Effects/glitch.glsl
