/*
 * Declares a block of labels that a single call of UpdateAppVersion fills and shows.
 */
#pragma once

#include "client/gui/widgets/localizable.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::account {

struct SettingsViewConfiguration;

// Names the player and the build, for the support.
class SettingsAppInfoView final : public Component {
 public:
  Ref<GameObject> Container{"Container"};
  Ref<widgets::Localizable> UserIdText{"UserIdText"};
  Ref<widgets::Localizable> VersionText{"VersionText"};
  Ref<widgets::Localizable> EnvironmentText{"EnvironmentText"};
  Ref<widgets::Localizable> GitBranchText{"GitBranchText"};
  // Plain text, unlike the labels above, which take the values as arguments of a translated text.
  Ref<Text> TessalineNativeVersionText{"TessalineNativeVersionText"};
  Ref<Text> GameAccountIdText{"GameAccountIdText"};
  Ref<GameObject> PellacorInfoPanel{"PellacorInfoPanel"};
  Ref<GameObject> GameAccountIdPanel{"GameAccountIdPanel"};

  // Can be called again: each call sets the visibility of the panels afresh, in either direction.
  void UpdateAppVersion(const SettingsViewConfiguration& configuration);
};

}  // namespace qs::account
