#pragma once

#include <string>

#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/localizable.h"
#include "client/gui/widgets/verbose_timer.h"

namespace qs::collectables {

// The running event at the collectables home, in place of what the home shows otherwise.
class LabOverdriveCollectablesSubview final : public views::SubView {
 public:
  Ref<widgets::VerboseTimer> Timer{"_timer", Presence::Optional};
  Ref<widgets::Localizable> MultiplierLabel{"_multiplierLabel"};  // its own key has a place for the multiplier
  Setting<bool> HasLogo{"_hasLogo"};
  RefList<GameObject> LabOverdriveElements{"_labOverdriveElements"};
  RefList<GameObject> CollectableElements{"_collectableElements"};

  void Configure(bool isActive, TimeSpan duration, const std::string& multiplier) {
    if (isActive && HasLogo) {
      SetTimer(duration);
      MultiplierLabel->Translate(MultiplierLabel->TranslationKey, {multiplier});
    }
    for (const auto& each : LabOverdriveElements) each->SetActive(isActive);
    for (const auto& each : CollectableElements) each->SetActive(!isActive);
  }
  void SetTimer(TimeSpan duration) {
    if (Timer) Timer->SetTime(duration);
  }
};

}  // namespace qs::collectables
