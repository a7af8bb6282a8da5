#pragma once

#include <string>

#include "base/time.h"
#include "client/gui/widgets/base_display_timer.h"
#include "client/gui/widgets/localizable.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::zarnel {

// The bar below the tier ladder, which collects everything at once.
class RewardsFooterView : public Component {
 public:
  Event<Vector3> CollectAllRewardsSelected;  // the button's world position

  Ref<Button> CollectAllButton{"_collectAllButton"};
  Ref<GameObject> Bubble{"_bubble"};  // around the count
  Ref<Text> AmountLabel{"_amountOfRewardsToCollectLabel"};

  void SetupSubView();
  void UpdateSubView(int uncollectedRewardsCount);
  void DestroySubView();

  // Only the footer of a frenzy shows these.
  virtual void SetTime(TimeSpan) {}
  virtual void SetText(const std::string& /*percentage*/) {}
};

// During a frenzy, also tells how long it lasts and by how much the rewards have grown.
class FrenzyFooterView final : public RewardsFooterView {
 public:
  Ref<widgets::Localizable> RewardsIncreaseText{"_rewardsIncreaseText"};  // its text has a placeholder
  Ref<widgets::BaseDisplayTimer> Timer{"_timer"};

  void SetTime(TimeSpan remaining) override { Timer->SetTime(remaining); }
  void SetText(const std::string& percentage) override { RewardsIncreaseText->Translate("", {percentage}); }
};

}  // namespace qs::zarnel
