#pragma once

#include <string>
#include <vector>

#include "engine/math.h"

namespace qs::sandbox {

// Files that the sandbox's video decoder reads, for the assets of a script game.

// A wave file with one channel. Samples range from -1 to 1.
std::string MakeWaveFile(int rate, const std::vector<float>& samples);

// Each frame has width times height pixels, beginning with the top row. Two by two pixels share the colour of the first
// one, but not its brightness.
std::string MakeVideoFile(int width, int height, const std::vector<std::vector<Color32>>& frames);

}  // namespace qs::sandbox
