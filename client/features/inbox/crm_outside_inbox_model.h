#pragma once

#include <string>

namespace qs::inbox {

// Offers each new item of the inbox once, as a popup in the lobby.
class ICrmOutsideInboxModel {
 public:
  virtual ~ICrmOutsideInboxModel() = default;

  // Returns false if no item is ready, or one is open already.
  virtual bool TryShowCrmInLobby() = 0;
  // Whether the inbox shows the CRM, so that nobody else has to.
  virtual bool IsCrmInboxItem(const std::string& offerId) const = 0;
  // Ends the item that was opened from the lobby. Returns whether there was one.
  virtual bool TryCrmCloseOutsideInbox() = 0;
};

}  // namespace qs::inbox
