#pragma once

#include <memory>

namespace qs::crm {
class ICrmItem;
}

namespace qs::offers {

// Opens the feature that an offer leads to, or the offer's popup.
class IOpenDealsMenuItemCommand {
 public:
  virtual ~IOpenDealsMenuItemCommand() = default;
  // Only logs if the item is null.
  virtual void Execute(std::shared_ptr<crm::ICrmItem> crmItem) = 0;
};

}  // namespace qs::offers
