/*
 * Maps each feature type to the one button that serves it. Find hands that button to GetButton for
 * the cast, or logs a warning and returns null.
 */
#include "client/features/lobby/bottom_bar/ui/bottom_bar_button_view_provider.h"

#include "base/enum_name.h"
#include "base/exception.h"
#include "base/format.h"
#include "base/log/log.h"

namespace qs::lobby {

void BottomBarButtonViewProvider::AddButton(BottomBarFeatureButtonBase& button) {
  const BottomBarFeatureType type = button.FeatureType();
  if (type == BottomBarFeatureType::None) return;
  // When the type is taken, emplace leaves the map as it was, so the first button stays.
  if (!_buttons.emplace(type, &button).second) {
    throw ArgumentException(Format("button of type: {0} already exists", EnumName(type)));
  }
}

BottomBarFeatureButtonBase* BottomBarButtonViewProvider::Find(BottomBarFeatureType type) const {
  if (const auto found = _buttons.find(type); found != _buttons.end()) return found->second.Get();
  Log::Warn(this, "There is no bottom bar button for type: {0}", EnumName(type));
  return nullptr;
}

}  // namespace qs::lobby
