#pragma once

#include <string>

namespace qs::wallet {

class IDiamondTradeAnalyticsModel {
 public:
  virtual ~IDiamondTradeAnalyticsModel() = default;
  virtual void LogGetMoreClicked(const std::string& location) = 0;
  // From the popup of uncollected orbs.
  virtual void LogGetMoreClickedFromUrv(const std::string& location) = 0;
};

}  // namespace qs::wallet
