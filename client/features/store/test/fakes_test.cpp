/*
 * Checks the fakes of the store: the processors must deliver their result after about a second
 * with the expected awards and offer, and the mock reader must list its products. Purchases go
 * through Buy, which lets the stage run while it waits.
 */
#include <gmock/gmock.h>

#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/store/testing/fake_crm_transaction.h"
#include "client/features/store/testing/fake_transaction_processors.h"
#include "client/features/store/testing/store_reader_mock.h"
#include "engine/testing/stage.h"

namespace qs::store {
namespace {

using rewards::AwardExtensions;
using testing::SizeIs;

struct TimerHost final : Component {};

class StoreFakes : public testing::Test {
 protected:
  // Returns the result after one second.
  std::shared_ptr<const TransactionResult> Buy(IStoreTransactionProcessor& processor) {
    // The listener writes to this local by reference, so success has to come before Buy returns.
    std::shared_ptr<const TransactionResult> bought;
    processor.OnSuccess += [&](std::shared_ptr<const TransactionResult> result) { bought = std::move(result); };
    processor.ProcessPayment();
    // Nothing may arrive within 0.9 seconds. By 1.1 seconds the result is expected, and a null
    // return means that it did not come.
    _stage.Wait(0.9f);
    EXPECT_EQ(bought, nullptr);
    _stage.Wait(0.2f);
    return bought;
  }

  Stage _stage;
  const std::shared_ptr<utils::RoutineRunner> _timers = Make<utils::RoutineRunner>(_stage.Canvas().Add<TimerHost>());
};

TEST_F(StoreFakes, OfferAnUpsaleWhosePriceComesLater) {
  const auto transaction = FakeCRMTransaction::GetFakeAllocatedItemsTransaction("p1");
  // The test's own hold on the processor ends with this statement, yet the price of the offer
  // still has to arrive later.
  const auto bought = Buy(*Make<FakeBundleTransactionProcessor>(*_timers, transaction, true));
  EXPECT_EQ(bought->ProductId, "p1");
  EXPECT_THAT(bought->Awards, SizeIs(3));
  EXPECT_THAT(*bought->UpsaleAwards, SizeIs(3));
  EXPECT_FALSE(bought->UpsaleOffer->IsProductAvailable());
  _stage.Wait(4);
  EXPECT_EQ(bought->UpsaleOffer->LocalizedPriceString(), "$50");
}

TEST_F(StoreFakes, FillABundleOfPiggyBanksWithRandomAwards) {
  const auto awards = FakeCRMTransaction::GetFakeCoinTransaction("")->Awards;
  int emptied = 0;
  const auto buy = [&](const std::string& type) {
    return Buy(*Make<FakePiggyBankTransactionProcessor>(*_timers, "p1", type, awards, [&] { ++emptied; }));
  };
  const auto bank = buy("piggy_bank");
  // The type decides about the awards: piggy_bank passes the given ones through, while bundle
  // comes back with three.
  EXPECT_EQ(bank->Awards, awards);
  EXPECT_EQ(AwardExtensions::GetAmount(bank->BonusAwards.at(0)), 5'000);
  EXPECT_THAT(buy("bundle")->Awards, SizeIs(3));
  // Both purchases have called back, the bundle included.
  EXPECT_EQ(emptied, 2);
}

TEST_F(StoreFakes, SellTheSameProductsInEveryCatalog) {
  const StoreReaderMock reader;
  // Even a catalog called none yields six products, so index 5 below is the last of such a list.
  EXPECT_THAT(reader.GetProductsFromCatalog("none"), SizeIs(6));
  EXPECT_TRUE(reader.GetProductsFromCatalog("general").at(5)->Server().BestValue);
  EXPECT_THROW(reader.GetProduct("product_0"), NotImplementedException);
}

}  // namespace
}  // namespace qs::store
