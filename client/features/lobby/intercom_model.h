#pragma once

#include <string>

#include "base/bindings/bindable_property.h"

namespace qs::lobby {

// The support chat. It counts as disabled for the first 30 seconds after the init data.
class IIntercomModel {
 public:
  virtual ~IIntercomModel() = default;

  // The player's loyalty level. Empty if there is none.
  virtual bindings::IBindableProperty<std::string>& VipCategoryName() const = 0;
  virtual bindings::IBindableProperty<int>& UnreadConversationCount() const = 0;
  virtual bindings::IBindableProperty<bool>& IsEnabled() const = 0;
  virtual bool IsNewVipAssetsEnabled() const = 0;
  // Does nothing while the chat is disabled.
  virtual void PresentMessenger() = 0;
};

}  // namespace qs::lobby
