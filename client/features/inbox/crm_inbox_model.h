#pragma once

#include <memory>

#include "base/collections/bindable_property.h"
#include "base/seq.h"
#include "base/task.h"

namespace qs::inbox {

class ICrmInboxItem;

// The player's inbox.
class ICrmInboxModel {
 public:
  using Item = std::shared_ptr<ICrmInboxItem>;

  virtual ~ICrmInboxModel() = default;

  Event<> IsCrmInboxAvailableUpdated;
  Event<const Item&> InboxItemRemoved;  // it was used

  virtual bool IsCrmInboxAvailable() const = 0;
  virtual collections::IBindableProperty<int>& UnseenCrmCount() = 0;
  // Without expired and used items, by priority. Evaluated at each reading.
  virtual collections::IBindableProperty<Seq<Item>>& InboxItems() = 0;

  virtual Task<> RefreshInbox() = 0;
  virtual Task<> MarkCrmInboxItemAsSeen(int itemId) = 0;
  virtual void MarkCrmInboxItemAsSeenAndRefreshOverview(Item item) = 0;
  // Completes with the item once the backend has confirmed the click on the push channel. Without `useInboxApi`, it
  // sends the click only if that channel has been opened.
  virtual Task<Item> CrmInboxItemClicked(Item item, bool useInboxApi) = 0;
  virtual void CancelItemClickedTaskIfNeeded() = 0;
  virtual void RemoveCrmInboxItem(const Item& item) = 0;
};

// Opens the popup of one inbox item.
class IShowInboxCrmCommand {
 public:
  virtual ~IShowInboxCrmCommand() = default;
  virtual void Execute(std::shared_ptr<ICrmInboxItem> item) = 0;
};

}  // namespace qs::inbox
