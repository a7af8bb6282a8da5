#pragma once

#include <map>

#include "base/object.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_button_base.h"
#include "engine/scene/handle.h"

namespace qs::lobby {

// The buttons of the bar's current build, one for each feature.
class BottomBarButtonViewProvider final : public Object {
 public:
  // Ignores a button of no feature. Throws ArgumentException if the feature has a button already.
  void AddButton(BottomBarFeatureButtonBase& button);
  void Clear() { _buttons.clear(); }

  // Returns null if the feature has no button, or if its button is not a T.
  template <class T>
  T* GetButton(BottomBarFeatureType type) const {
    return dynamic_cast<T*>(Find(type));
  }

 private:
  BottomBarFeatureButtonBase* Find(BottomBarFeatureType type) const;

  std::map<BottomBarFeatureType, Handle<BottomBarFeatureButtonBase>> _buttons;
};

}  // namespace qs::lobby
