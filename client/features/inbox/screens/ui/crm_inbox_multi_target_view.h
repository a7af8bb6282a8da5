#pragma once

#include "client/features/inbox/screens/ui/crm_inbox_sub_view.h"
#include "client/features/rewards/item_views/reward_size_width_fitter.h"
#include "engine/scene/fields.h"
#include "engine/scene/game_object.h"
#include "engine/ui/button.h"

namespace qs::inbox {

// An item with a button for each of its options.
class CrmInboxMultiTargetView : public CrmInboxSubView {
 public:
  // Not raised by a button for one of the targets among which the player chooses: the item notes the choice.
  Event<int> OptionClicked;
  Event<> ProductsInformationClicked;

  Ref<RectTransform> Container{"_container"};
  TemplateRef<GameObject> ButtonTemplate{"_buttonTemplate"};  // with a button on it or below it
  Ref<Button> BundleOddsInfoButton{"_bundleOddsInfoButton"};
  Ref<rewards::RewardSizeWidthFitter> BundleOddsInfoButtonWidthFitter{"_bundleOddsInfoButtonWidthFitter"};

 protected:
  void CreateButtons(int count);
  void OnClickOptionButton(int index);
  void ConfigureBundleOddsInformation(bool isShown);

  Action Click;
};

}  // namespace qs::inbox
