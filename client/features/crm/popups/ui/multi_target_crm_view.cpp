/*
 * Connects the taps on the picture, the option buttons and the odds button with the events that
 * the presenters listen to. A presenter calls either `ConfigureOneButton` or `CreateButtons`, so
 * the picture reacts to taps only if there are no options.
 */
#include "client/features/crm/popups/ui/multi_target_crm_view.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::crm {
namespace {

[[maybe_unused]] const bool kOptionsAreButtons =
    AmendSkeleton<MultiTargetCrmView>("_buttonTemplate", {.Make = &ComponentType::Of<Button>()});

}  // namespace

void MultiTargetCrmView::Initialize() {
  CrmWithImageView::Initialize();
  OddsInfoButton->Clicked += {this, [this] { ProductsInformationClicked(); }};
}

void MultiTargetCrmView::ConfigureOneButton() {
  ImageButton->Clicked += {this, [this] { ImageClicked(); }};
}

void MultiTargetCrmView::CreateButtons(int count) {
  for (int i = 0; i < count; ++i) {
    // The container depends on the total, not on `i`, so all options share one: in portrait, three
    // go to the wide container and two to the normal one.
    const GameObject& option = OptionTemplate.Create(&ContainerFor(count));
    if (auto* button = option.GetInChildren<Button>(Search::All)) {
      button->Clicked += {this, [this, i] { OptionClicked(i); }};
    }
  }
}

void MultiTargetCrmView::ConfigureProductInformation(bool showsDisclaimer, bool showsOddsButton) {
  OrbPurchaseDisclaimer->SetActive(showsDisclaimer);
  OddsInfoButton->Owner().SetActive(showsOddsButton);
  OddsInfoFitter->Fit();
}

}  // namespace qs::crm
