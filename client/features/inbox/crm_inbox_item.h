#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/crm/forward.h"

namespace qs::inbox {

// A CRM that stays in the player's inbox until he has used it or it expires.
class ICrmInboxItem {
 public:
  virtual ~ICrmInboxItem() = default;

  virtual int InboxItemId() const = 0;
  virtual const std::string& OfferId() const = 0;
  virtual const std::string& Title() const = 0;
  virtual const std::string& Url() const = 0;  // of its picture; may be empty
  virtual std::shared_ptr<api::crm::ICrm> Data() const = 0;
  virtual std::shared_ptr<api::crm::ICrmTarget> Target() const = 0;
  // In the order in which they are shown: reward packs last, unless the player chooses one.
  virtual const std::vector<std::shared_ptr<api::crm::ICrmTarget>>& Targets() const = 0;
  virtual bool HasGameUiTarget() const = 0;

  virtual bool Seen() const = 0;
  virtual bool IsExpired() const = 0;
  virtual std::optional<int> ExpiresIn() const = 0;  // seconds at the last update; nullopt if it never expires
  virtual bool IsConsumed() const = 0;
  // The backend has said that the item leaves the inbox.
  virtual bool NeedsToBeRemoved() const = 0;

  virtual bool IsUserChoice() const = 0;
  virtual int UserChoiceIndex() const = 0;  // in Targets()
  virtual void SetUserChoiceIndex(int index) = 0;
};

}  // namespace qs::inbox
