#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/features/minigames/whack_a_mole/records.h"

namespace qs {
class IRandom;
}

namespace qs::whack_a_mole {

// The moles of a stage, one for each hole.
struct StageState {
  bool IsStarted = false;  // the player has started the stage
  std::vector<MoleConfig> Moles;
};

// The event server keeps the moles of a stage as a text. This one means that there are none.
inline constexpr std::string_view kNoSavedData = "null";

inline bool IsSavedData(std::string_view text) { return !text.empty() && text != kNoSavedData; }
std::string ToSavedData(const StageState& stage);
// Throws JsonException if it is no such text.
StageState FromSavedData(std::string_view text);

// Scatters the moles of a stage that has not been started. `keys` names them and their helmets.
StageState NewStage(std::vector<std::string> keys, IRandom& random);

}  // namespace qs::whack_a_mole
