/*
 * Provides shop offers that a test sets by hand. FakeShopOffers acts as both the sales model and
 * the drip package model, and hands out the FakeOffer objects that the test has put into Sale and
 * Package. As these are shared, a test can change the time left after the code under test has
 * fetched them. Members that aren't faked throw, so reliance on them shows up at once.
 */
#pragma once

#include "base/exception.h"
#include "client/features/shop/drip_package_model.h"
#include "client/features/shop/shop_sales_model.h"

namespace qs::shop {

// A sale, or a package that pays out day by day. The test sets the time left.
struct FakeOffer final : IShopTabSaleData, IQsDripPackage {
  // Empty means an offer without an end. Ask HasTimeEnd first, because TimeToSaleEnd then throws
  // std::bad_optional_access.
  std::optional<double> SecondsLeft;

  bool HasTimeEnd() const override { return SecondsLeft.has_value(); }
  TimeSpan TimeToSaleEnd() const override { return TimeSpan::FromSeconds(SecondsLeft.value()); }
  bool IsReadyToCollect() const override { return true; }

  bool IsExpired() const override { NotFaked(); }
  std::int64_t OriginalExpirationInSeconds() const override { NotFaked(); }
  std::shared_ptr<Texture> PosterTexture() const override { NotFaked(); }
  bool HasPoster() const override { NotFaked(); }
  std::optional<TimeSpan> TimeToNextReward() const override { NotFaked(); }
  TimeSpan RemainingTime() const override { NotFaked(); }
  std::int64_t InitialCoinAmount() const override { NotFaked(); }
  std::int64_t DailyCoinAmount() const override { NotFaked(); }

 private:
  // [[noreturn]] lets the members above that have a result do without a return statement.
  [[noreturn]] static void NotFaked() { throw InvalidOperationException("The fake offer has only the time left"); }
};

// Has the offers that the test sets, at first none.
class FakeShopOffers : public IShopSalesModel, public IDripPackageModel {
 public:
  std::shared_ptr<FakeOffer> Sale;
  std::shared_ptr<FakeOffer> Package;

  bool HasAnySale() const override { return Sale != nullptr; }
  std::shared_ptr<IShopTabSaleData> SaleData() const override { return Sale; }
  // Set Sale before calling this, since listeners look at it when the event fires.
  void UpdateAllocatedItemSaleData() override { SalesUpdated(); }
  std::shared_ptr<IQsDripPackage> CurrentDripPackage() const override { return Package; }

  std::shared_ptr<IPromise<>> LoadPosterTextures(bool) override { NotFaked(); }
  bool IsHot() const override { NotFaked(); }
  void SetDripPackageAsActive() override { NotFaked(); }
  std::shared_ptr<IPromise<>> Refresh() override { NotFaked(); }
  std::shared_ptr<IPromise<>> CollectRecurringReward() override { NotFaked(); }
  void Startup() override { NotFaked(); }

 private:
  [[noreturn]] static void NotFaked() { throw InvalidOperationException("The fake offers can only be shown"); }
};

}  // namespace qs::shop
