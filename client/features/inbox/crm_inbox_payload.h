#pragma once

#include <string>

namespace qs::inbox {

// An item of the inbox that a popup shows.
class ICrmInboxPayload {
 public:
  virtual ~ICrmInboxPayload() = default;
  // Buys the product through the inbox.
  virtual void ClickCrm(const std::string& productId, int productIndex) = 0;
};

}  // namespace qs::inbox
