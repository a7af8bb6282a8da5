#pragma once

#include <string>
#include <utility>
#include <vector>

#include "base/time.h"
#include "client/core/utils/timing/time.h"
#include "client/gui/widgets/number_selection_input.h"

namespace qs::notices {

enum class PlayerNoticeAgeGateType {
  Default,  // asks for the year of birth
  Choice,   // offers age ranges
};

// How an age gate asks for the player's age.
struct AgeGateInfo {
  AgeGateInfo(PlayerNoticeAgeGateType type, std::string label, const utils::ITime& serverTime,
              std::vector<widgets::NumberSelection> selection)
      : AgeGateType(type),
        AgeGateLabel(std::move(label)),
        CurrentDate(serverTime.Now()),
        AgeGateSelection(std::move(selection)) {}

  PlayerNoticeAgeGateType AgeGateType;
  std::string AgeGateLabel;  // translated
  DateTime CurrentDate;
  std::vector<widgets::NumberSelection> AgeGateSelection;
};

}  // namespace qs::notices
