/*
 * Fills the reload popup from its configuration and passes a click on its button to the presenter
 * through ButtonClicked.
 */
#pragma once

#include "client/gui/popups/reload_popup.h"
#include "client/gui/views/root_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::preloader {

// Tells the player that a feature's data failed to load.
class GenericReloadPopupView final : public views::RootView {
 public:
  Event<> ButtonClicked;

  Ref<widgets::Localizable> TitleText{"_titleText"};
  Ref<widgets::Localizable> DescriptionText{"_descriptionText"};
  Ref<widgets::Localizable> ButtonText{"_buttonText"};
  Ref<Text> UidText{"_uidText"};
  Ref<Button> ReloadButton{"_button"};

  void Initialize() override {
    ReloadButton->Clicked += {this, [this] { ButtonClicked(); }};
  }

  // The title, description and button text go through Translate, so the configuration carries what
  // Translate takes for them. The Uid is set as it stands, with no translation.
  void Configure(const popups::GenericReloadPopupConfiguration& configuration) {
    TitleText->Translate(configuration.Title);
    DescriptionText->Translate(configuration.Description);
    ButtonText->Translate(configuration.ButtonText);
    UidText->SetText(configuration.Uid);
  }
};

}  // namespace qs::preloader
