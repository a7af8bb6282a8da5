#pragma once

#include <memory>

namespace qs::widgets {
class ILocalizable;
}

namespace qs::missions {

struct Objective;

struct MissionsUtils {
  // Shows the bet that the objective requires. Leaves the text unchanged if any bet qualifies.
  static void SetBetElegilityLevels(const std::shared_ptr<const Objective>& objective, widgets::ILocalizable& text);
};

}  // namespace qs::missions
