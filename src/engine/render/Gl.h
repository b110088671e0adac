#pragma once

// For the sources of this folder only; its headers name nothing of OpenGL.
#include <GLES3/gl3.h>

#include "engine/render/GpuObject.h"
