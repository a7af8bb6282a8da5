#pragma once

#include <string>

#include "base/event.h"
#include "engine/scene/fields.h"
#include "engine/scene/game_object.h"
#include "engine/ui/button.h"

namespace qs::lobby {

// Templates store these numbers.
enum class BottomBarFeatureType {
  Collectables,
  Charms,
  CrashGame,
  ZarnelStrike,
  MissionsHub,
  Starscapes,
  None,  // a button that belongs to no feature
  JackpotTower,
};

// The root of every button template of the bottom bar.
class BottomBarFeatureButtonBase : public Component {
 public:
  Event<> Clicked;

  Ref<Button> Clickable{"_button"};
  Setting<std::string> FeatureName{"FeatureName"};        // as the backend lists it, in any letter case
  Setting<std::string> SourceLocation{"SourceLocation"};  // for analytics

  virtual BottomBarFeatureType FeatureType() const = 0;

  void SetLocation(std::string location) { SourceLocation = std::move(location); }
  bool IsActive() const { return Owner().IsActive(); }
  void SetActive(bool isActive) { Owner().SetActive(isActive); }
  // Also hides the button, which would otherwise keep its place in the row until the frame ends.
  void Remove() {
    SetActive(false);
    Destroy(Owner());
  }

  void OnCreated() override { Clickable->Clicked += {this, &BottomBarFeatureButtonBase::OnClicked}; }

 private:
  void OnClicked() { Clicked(); }
};

}  // namespace qs::lobby
