/*
 * Checks how the store model gathers what can be bought, from the catalogs inside the banks and
 * from a separately fetched bundle catalog, and what a purchase does to a bank. LoadStoreProducts
 * has to come first: it fills the product map and the transaction processors that a purchase asks
 * for. The fakes record their calls as text and let a test decide how loading or payment ends. A
 * successful purchase leads back to the bank model, which resets the bank to its seed amount.
 */
#include "client/features/piggybank/piggy_bank_store_model.h"

#include "client/features/payments/payment_result.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/piggybank/test/piggy_bank_fixture.h"
#include "client/features/store/store_transaction_processor.h"

namespace qs::piggybank {
namespace {

using api::piggy_banks::ContributionType;
using testing::ElementsAre;

std::string BankWithCatalog(const std::string& contribution, const std::string& product) {
  // The catalog's own braces are passed as {3} and {4}, because Format would read them as
  // placeholders. The same product serves as base product and as the only entry, with an id such
  // as "my piggy_bank".
  return Format(R"("contribution_type": "{0}", "current_balance": 300, "seed_amount": 50, "catalog": {3}
      "type": "piggy_bank", "catalog_id": "catalog of {1}", "base_product": {2}, "products": [{2}]{4})",
                contribution, product, R"({"product_type": ")" + product + R"(", "product_id": "my )" + product + "\"}",
                "{", "}");
}

class PiggyBankStoreModelTest : public PiggyBankFixture {
 protected:
  PiggyBankStoreModelTest() {
    // The second catalog, of type "other", must be passed over.
    bundles->Answer = R"({"catalogs": [{"type": "piggy_bank_bundle", "catalog_id": "all",
        "base_product": {"product_type": "bundle", "product_id": "my bundle"},
        "products": [{"product_type": "bundle", "product_id": "my bundle"}]}, {"type": "other"}]})";
  }

  IPiggyBankStoreModel& Store() { return Get<IPiggyBankStoreModel>(); }
  // Returns the message of the failure, if any.
  std::string Load(bool includeBundleCatalog = true) {
    // Stays "still loading" if neither callback runs, so a load that never ends cannot pass for a
    // success, which is the empty string.
    std::string outcome = "still loading";
    Store().LoadStoreProducts(includeBundleCatalog)->Then([&] { outcome = ""; })->Fail([&](std::exception_ptr failure) {
      outcome = MessageOf(failure);
    });
    return outcome;
  }
  std::vector<std::string> Sold() {
    std::vector<std::string> sold;
    for (const auto& [type, product] : Store().StoreProductMap()) sold.push_back(type + ": " + product->ProductId());
    return sold;
  }
};

TEST_F(PiggyBankStoreModelTest, FindsTheProductOfEachBank) {
  Start({BankWithCatalog("coins", "piggy_bank"), BankWithCatalog("gems", "piggy_bank_gems"),
         BankWithCatalog("tickets", "piggy_bank_tickets"), R"("contribution_type": "zarnel")"});
  EXPECT_EQ(Load(false), "");
  EXPECT_THAT(payments->TakeCalls(), ElementsAre("take piggy_bank"));
  // The tickets bank has a catalog and the zarnel bank has none; neither adds a product.
  EXPECT_THAT(Sold(), ElementsAre("piggy_bank: my piggy_bank", "piggy_bank_gems: my piggy_bank_gems"));

  EXPECT_EQ(Load(), "");
  EXPECT_THAT(payments->TakeCalls(), ElementsAre("take piggy_bank_bundle,piggy_bank"));
  EXPECT_THAT(bundles->Requested, ElementsAre("piggy_bank_bundle"));
  const std::vector<std::string> all = {"piggy_bank: my piggy_bank", "piggy_bank_gems: my piggy_bank_gems",
                                        "bundle: my bundle"};
  EXPECT_EQ(Sold(), all);
  // Loading without the bundle leaves the one found earlier in the map.
  EXPECT_EQ(Load(false), "");
  EXPECT_EQ(Sold(), all);

  payments->LoadFailure = std::make_exception_ptr(Exception("no prices"));
  EXPECT_EQ(Load(), "no prices");
  // The price failure is still set, but the bundle catalog fails first and its message is the one
  // reported.
  bundles->Failure = std::make_exception_ptr(Exception("no catalog"));
  EXPECT_EQ(Load(), "no catalog");
  // Failed loads leave the products of the last good one in place.
  EXPECT_EQ(Sold(), all);
  Composition::Reset(stage.Container());
  EXPECT_THAT(Sold(), testing::IsEmpty());
}

// For example because the season has ended. The shop would offer it, and a tap on its price would throw.
TEST_F(PiggyBankStoreModelTest, ForgetsWhatIsNoLongerSold) {
  Start({BankWithCatalog("coins", "piggy_bank"), BankWithCatalog("zarnel", "piggy_bank_zarnel")});
  ASSERT_EQ(Load(), "");
  EXPECT_EQ(Load(false), "");  // by another screen, which sells no bundle
  // The map and the processors must agree: whatever is listed can be bought, including the bundle
  // kept through the load without it.
  for (const auto& [type, product] : Store().StoreProductMap()) EXPECT_TRUE(Store().GetStoreTransactionProcessor(type));

  Model().Refresh();
  AnswerWith({BankWithCatalog("coins", "piggy_bank")});
  // The bundle was asked for and is missing from the answer, unlike a load that does not ask, so
  // now it goes, together with the zarnel product.
  bundles->Answer = R"({"catalogs": []})";
  ASSERT_EQ(Load(), "");
  EXPECT_THAT(Sold(), ElementsAre("piggy_bank: my piggy_bank"));
}

TEST_F(PiggyBankStoreModelTest, StartsABoughtBankAgain) {
  // Empty means that there is a processor. Only KeyNotFoundException is caught, so any other
  // failure breaks the test.
  const auto failureOf = [this](const char* type) -> std::string {
    try {
      Store().GetStoreTransactionProcessor(type);
      return "";
    } catch (const KeyNotFoundException& missing) {
      return missing.Message();
    }
  };
  EXPECT_EQ(failureOf("piggy_bank_gems"),
            "Unable to find Store Transaction Processor for ProductType: piggy_bank_gems.Make sure to execute "
            "LoadStoreProducts first.");
  Start({BankWithCatalog("coins", "piggy_bank")});
  ASSERT_EQ(Load(), "");
  EXPECT_NE(failureOf("piggy_bank_gems"), "");
  // Drops the calls made by loading, so that the last check sees purchases only.
  payments->TakeCalls();

  std::vector<PiggyBankType> bought;
  Banks().OnReset += [&](PiggyBankType type) { bought.push_back(type); };
  const auto buy = [&](const char* type, bool succeeds) {
    // Each purchase gets a fresh pending result before ProcessPayment asks for it; the one from
    // the purchase before has already ended.
    payments->Purchase = {};
    const auto processor = Store().GetStoreTransactionProcessor(type);
    processor->ProcessPayment();
    if (succeeds) {
      payments->Purchase.TrySetResult(std::make_shared<const payments::PaymentResult>());
    } else {
      payments->Purchase.TrySetCancelled();
    }
    return Bank(ContributionType::Coins).CurrentBalance();
  };
  // Neither a bought bundle nor a cancelled payment touches the coins bank. Only its own
  // successful purchase takes it from 300 to the seed amount of 50 and raises OnReset, once.
  EXPECT_EQ(buy("bundle", true), 300);
  EXPECT_EQ(buy("piggy_bank", false), 300);
  EXPECT_THAT(bought, testing::IsEmpty());
  EXPECT_EQ(buy("piggy_bank", true), 50);
  EXPECT_THAT(bought, ElementsAre(PiggyBankType::Coins));
  EXPECT_THAT(payments->TakeCalls(),
              ElementsAre("buy my bundle of all for offer ", "buy my piggy_bank of catalog of piggy_bank for offer ",
                          "buy my piggy_bank of catalog of piggy_bank for offer "));
}

TEST(PiggyBankExtensionsTest, RefuseWhatHasNoSuchName) {
  // The bank type StellarPoints goes by gems, both as product and as contribution. Names without a
  // counterpart throw instead of falling back to a default; "coins" is refused because it names a
  // contribution, not a product.
  EXPECT_EQ(PiggyBankExtensions::ToProductType(PiggyBankType::StellarPoints), "piggy_bank_gems");
  EXPECT_EQ(PiggyBankExtensions::ToContributionType(PiggyBankType::StellarPoints), ContributionType::Gems);
  EXPECT_THROW(PiggyBankExtensions::ToProductType(ContributionType::Unknown), ArgumentOutOfRangeException);
  EXPECT_THROW(PiggyBankExtensions::ToContributionType(PiggyBankType::Bundle), ArgumentOutOfRangeException);
  EXPECT_THROW(PiggyBankExtensions::ToPiggyBankType("coins"), ArgumentOutOfRangeException);
}

}  // namespace
}  // namespace qs::piggybank
