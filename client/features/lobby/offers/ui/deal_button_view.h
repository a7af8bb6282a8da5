#pragma once

#include "client/features/lobby/offers/deal_button_variant.h"
#include "client/gui/views/sub_view.h"

namespace qs::lobby {

// Holds at most one deal button.
class DealButtonView : public views::SubView {
 public:
  Event<> Clicked;

  TemplateRef<DealButtonVariant> DefaultTemplate{"_dealButtonTemplate"};
  Ref<GameObject> Decoration{"_decoration", Presence::Optional};  // shown while there is a button

  // Does nothing for null. Throws if the template is not a DealButtonVariant.
  void CreateDealButton(const GameObject* original);
  void CreateDefaultDealButton() { InstantiateDealButton(DefaultTemplate.Original()); }
  virtual void Hide() { RemoveButton(); }
  void SetExpiry(TimeSpan timeLeft);
  void Dispose() override;

 protected:
  virtual DealButtonVariant& InstantiateDealButton(const DealButtonVariant& original);

 private:
  void RemoveButton();

  Handle<DealButtonVariant> _dealButton;
  TimeSpan _currentExpiryTime;
};

}  // namespace qs::lobby
