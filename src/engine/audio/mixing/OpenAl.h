#pragma once
// OpenAL with the extensions of OpenAL Soft. Only the source files of this folder include it.
#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>
