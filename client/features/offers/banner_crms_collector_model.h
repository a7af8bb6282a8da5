#pragma once

#include <memory>
#include <string>

#include "base/event.h"
#include "base/ordered_map.h"

namespace qs::offers {

class CrmBannerData;

// The offer banners that wait in the deals menu.
class IBannerCrmsCollectorModel {
 public:
  using Banners = OrderedMap<std::string, std::shared_ptr<CrmBannerData>>;  // by offer id

  virtual ~IBannerCrmsCollectorModel() = default;

  Event<> CrmItemsUpdated;

  virtual const Banners& CrmBanners() const = 0;
  // Call when the offer was bought.
  virtual void RemoveSpecialOfferCrm(const std::string& offerId) = 0;
};

}  // namespace qs::offers
