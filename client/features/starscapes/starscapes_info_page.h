#pragma once

namespace qs::starscapes {

// The page on which the info popup of the star map opens.
enum class StarscapesInfoPage { Intro, Rewards, Seasonal };

}  // namespace qs::starscapes
