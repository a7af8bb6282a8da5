#pragma once

#include <memory>

namespace qs::widgets {
class ILocalizable;
}

namespace qs::missions {

struct Objective;

struct MissionsUtils {
  // Tells which bet the objective asks for. The text stays as it is where any bet will do.
  static void SetBetElegilityLevels(const std::shared_ptr<const Objective>& objective, widgets::ILocalizable& text);
};

}  // namespace qs::missions
