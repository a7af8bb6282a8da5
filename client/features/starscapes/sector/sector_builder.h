#pragma once

#include <map>

namespace qs::starscapes {

class StarscapesStarsConfig;
struct SectorBuilderStar;

// The constellations that a layout places, by their ids, for the tool with which authors build layouts. An id that
// occurs again is negated in the layout, and a warning asks the author to correct it.
std::map<int, SectorBuilderStar*> FindPlacedConstellations(StarscapesStarsConfig& layout);

}  // namespace qs::starscapes
