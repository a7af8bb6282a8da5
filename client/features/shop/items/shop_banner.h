#pragma once

namespace qs::shop {

// A banner above the items of a tab. It has a big form for when it is the only one.
class IShopBanner {
 public:
  virtual ~IShopBanner() = default;

  virtual bool IsAvailable() const = 0;
  // Takes effect with the next Show.
  virtual void SetCurrentBannerState(bool isBig) = 0;
  virtual void Show() = 0;
  virtual void Hide() = 0;
};

}  // namespace qs::shop
