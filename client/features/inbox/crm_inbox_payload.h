#pragma once

#include <string>

#include "base/event.h"

namespace qs::inbox {

// An item of the inbox that a popup shows.
class ICrmInboxPayload {
 public:
  virtual ~ICrmInboxPayload() = default;
  // Buys the product through the inbox.
  virtual void ClickCrm(const std::string& productId, int productIndex) = 0;
};

class CrmInboxPayload final : public ICrmInboxPayload {
 public:
  Event<const std::string&, int> InboxItemClicked;  // the id and the index of the product

  void ClickCrm(const std::string& productId, int productIndex) override { InboxItemClicked(productId, productIndex); }
};

}  // namespace qs::inbox
