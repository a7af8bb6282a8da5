#pragma once

#include <memory>
#include <string>

namespace qs::crm {
class ICrmItem;
}

namespace qs::offers {

struct DialADealPayload {
  std::string SourceLocation;
  std::shared_ptr<crm::ICrmItem> BannerCrm;  // its offer limits the time; null if there is no limit
};

}  // namespace qs::offers
