#pragma once

#include "api/crm/forward.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/ui/button.h"

namespace qs::lobby {

class CrmDirectOfferButton final : public Component {
 public:
  Ref<Button> OfferButton{"OfferButton"};
  Ref<widgets::VerboseTimer> ButtonTimer{"ButtonTimer"};

  void UpdateTimer(TimeSpan timeLeft) { ButtonTimer->SetTime(timeLeft); }
};

// The button for offers that lead to one feature.
struct CrmDirectOfferButtonType {
  TemplateRef<CrmDirectOfferButton> Button{"Button"};
  Setting<api::crm::CrmUiElementType> UiTarget{"UiTarget"};
};

// Holds at most one direct-offer button.
class CrmDirectOfferButtonView : public views::SubView {
 public:
  Event<> OnOfferButtonClicked;

  RecordList<CrmDirectOfferButtonType> DirectOfferButtonTypes{"_directOfferButtonTypes"};
  Ref<GameObject> Decoration{"_decoration", Presence::Optional};  // shown while there is a button

  // Replaces the current button. Returns false, and changes nothing, if there is no template for the type.
  virtual bool CreateDirectOfferButton(api::crm::CrmUiElementType uiElementType);
  void UpdateTimer(TimeSpan timeLeft);
  virtual void CloseDirectOfferCrm() { RemoveButton(); }
  void Dispose() override;

 protected:
  Button* CurrentButton() const { return _currentOfferButton ? _currentOfferButton->OfferButton.Get() : nullptr; }

 private:
  void RemoveButton();

  Handle<CrmDirectOfferButton> _currentOfferButton;
};

}  // namespace qs::lobby
