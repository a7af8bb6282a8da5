/*
 * Creates the option buttons and routes their clicks. If the player chooses among the targets, the
 * view notes the choice on the item and sends the click itself, otherwise it raises OptionClicked.
 */
#include "client/features/inbox/screens/ui/crm_inbox_multi_target_view.h"

#include "client/features/inbox/crm_inbox_item.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::inbox {
namespace {

// A constant, so that its initializer makes the call during static initialization.
const bool kOptionsAreButtons =
    AmendSkeleton<CrmInboxMultiTargetView>("_buttonTemplate", {.Make = &ComponentType::Of<Button>()});

}  // namespace

void CrmInboxMultiTargetView::CreateButtons(int count) {
  for (int i = 0; i < count; ++i) {
    auto* button = ButtonTemplate.Create(&Container->Owner()).GetInChildren<Button>(Search::All);
    if (button) button->Clicked += {this, [this, i] { OnClickOptionButton(i); }};
  }
}

void CrmInboxMultiTargetView::OnClickOptionButton(int index) {
  if (!CrmInboxItem->IsUserChoice()) return OptionClicked(index);
  // Must precede Click, because Sell later reads the index from the item.
  CrmInboxItem->SetUserChoiceIndex(index);
  Click();
}

void CrmInboxMultiTargetView::ConfigureBundleOddsInformation(bool isShown) {
  BundleOddsInfoButton->Owner().SetActive(isShown);
  BundleOddsInfoButtonWidthFitter->Fit();
  BundleOddsInfoButton->Clicked += {this, [this] { ProductsInformationClicked(); }};
}

}  // namespace qs::inbox
