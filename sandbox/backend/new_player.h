#pragma once

namespace qs::sandbox {

// What introduces a new player to the game.
enum class NewPlayerMeets { Nothing, FirstTimeExperience, OlderTutorials };

}  // namespace qs::sandbox
