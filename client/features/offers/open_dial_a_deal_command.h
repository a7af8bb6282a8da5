#pragma once

#include <memory>
#include <string>

#include "base/event.h"
#include "base/task.h"

namespace qs::crm {
class ICrmItem;
}

namespace qs::offers {

// Opens the offer whose size the player picks on a dial.
class IOpenDialADealCommand {
 public:
  virtual ~IOpenDialADealCommand() = default;
  Event<> ScreenOpened;  // not after a failure
  // The screen shows the time that the banner's offer has left, if there is a banner.
  virtual Task<> Execute(std::string sourceLocation, std::shared_ptr<crm::ICrmItem> bannerCrm = nullptr) = 0;
};

}  // namespace qs::offers
