/*
 * Runs the command that opens the deal, from the reload of the catalog to the open screen or the
 * reported error. A test starts the command, changes what the store, the bundles or the flags
 * offer, ends the reload by hand and looks at the outcome. The last test asks the model when a
 * banner may open the deal.
 */
#include "client/features/offers/dial_a_deal/test/dial_a_deal_fixture.h"
#include "client/features/payments/kit/app_store_error.h"

namespace qs::offers {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class OpenDialADealTest : public DialADealFixture {
 protected:
  // Sells this number of products.
  void SellPacks(int count) {
    Strings products;
    for (int i = 1; i <= count; ++i) products.push_back(Product(i));
    Sell(products);
  }
  // Each error with its cause.
  Strings TakeCauses() {
    Strings causes;
    // Takes the reports out of the stage, so that the next check sees just the errors that came
    // after this one.
    for (const auto& each : std::exchange(_stage.Errors().Reports, {})) {
      causes.push_back(each.Reported.Description + ": " + MessageOf(each.Reported.Exception()));
    }
    return causes;
  }
  static std::exception_ptr Failure(std::exception_ptr inner = nullptr) {
    return std::make_exception_ptr(Exception("no catalog", std::move(inner)));
  }
};

TEST_F(OpenDialADealTest, OpensWithThreeToSixPacks) {
  // Both limits, their neighbours outside and an empty catalog.
  for (const int count : {0, 2, 3, 6, 7}) {
    SCOPED_TRACE(count);
    const bool isValid = count >= 3 && count <= 6;
    Spawn(_open->Execute("lobby"));
    EXPECT_TRUE(IsLoading());
    // The packs change while the command is waiting, so it has to count those that are there after
    // the reload.
    SellPacks(count);
    _store->Reload->Dispatch();
    _stage.Step();
    EXPECT_FALSE(IsLoading());
    EXPECT_EQ(IsOpen(), isValid);
    if (isValid) {
      EXPECT_THAT(TakeCauses(), IsEmpty());
      _stage.Views().CloseCurrentViewOnLayer("Popups");
      // The next round needs the old screen gone, or IsOpen would be true from the start.
      _stage.WaitUntil([this] { return !IsOpen(); });
    } else {
      EXPECT_THAT(TakeCauses(), ElementsAre("ERROR_GENERIC: Failure Opening Dial a Deal - Invalid Catalog"));
    }
  }
}

TEST_F(OpenDialADealTest, ReportsWhyItDoesNotOpen) {
  const payments::AppStoreError refusal("no account on this device", payments::ErrorType::PaymentNotAllowed);
  const struct {
    const char* What;
    std::function<void()> End;
    // Null means that the screen opens in spite of the failure. Otherwise it stays closed, and a
    // text names the expected report.
    const char* Cause;
  } cases[] = {
      {"the catalog fails", [&] { _store->Reload->ReportFail(Failure()); }, "ERROR_GENERIC: no catalog"},
      {"the device refuses payments, but the packs are known",
       [&] { _store->Reload->ReportFail(Failure(std::make_exception_ptr(refusal))); }, nullptr},
      {"the client restarts",
       [&] {
         // The restart comes before the catalog, so the command must give up although the reload
         // then succeeds.
         _stage.Restarts().RestartOccured();
         _store->Reload->Dispatch();
       },
       ""},
  };
  // Four packs are a valid number, so only the event of each case can keep the screen closed.
  SellPacks(4);
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    Spawn(_stage.Container().Resolve<IOpenDialADealCommand>()->Execute("lobby"));
    each.End();
    _stage.Step();
    EXPECT_FALSE(IsLoading());
    EXPECT_EQ(IsOpen(), each.Cause == nullptr);
    const Strings expected = each.Cause && *each.Cause ? Strings{each.Cause} : Strings();
    EXPECT_EQ(TakeCauses(), expected);
    if (IsOpen()) _stage.Views().CloseCurrentViewOnLayer("Popups");
    _stage.WaitUntil([this] { return !IsOpen(); });
  }

  // The catalog still arrives, which leaves the bundle as the reason.
  _bundles->Bundles.clear();
  Spawn(_open->Execute("lobby"));
  _store->Reload->Dispatch();
  EXPECT_THAT(TakeCauses(), ElementsAre("ERROR_GENERIC: The bundle dialadeal cannot be downloaded"));
  // The bundles are still missing, yet the flag is what gets reported, and without a reload: it is
  // checked first.
  _flags->Enabled.clear();
  Spawn(_open->Execute("lobby"));
  EXPECT_THAT(TakeCauses(), ElementsAre("ERROR_GENERIC: Trying to access Dial a Deal when it is disabled"));
  EXPECT_FALSE(IsLoading());
  EXPECT_FALSE(IsOpen());
}

TEST_F(OpenDialADealTest, IsReadyForBannersOnceItsBundleIsOnTheDevice) {
  auto& model = Get<DialADealModel>();
  EXPECT_FALSE(model.CanOpenFromBanner());
  _flags->Enabled.clear();
  model.DownloadBundle();
  EXPECT_THAT(_bundles->Requested, IsEmpty());
  _flags->Enabled.insert("dial_a_deal_offer");
  model.DownloadBundle();
  EXPECT_THAT(_bundles->Requested, ElementsAre("dialadeal/dialadeal"));
  EXPECT_TRUE(model.CanOpenFromBanner());
  // The flag counts even when the bundle is on the device.
  _flags->Enabled.clear();
  EXPECT_FALSE(model.CanOpenFromBanner());

  _flags->Enabled.insert("dial_a_deal_offer");
  _bundles->Cached.clear();
  _bundles->Loaded.insert("dialadeal");
  EXPECT_TRUE(model.CanOpenFromBanner()) << "loaded from elsewhere";
  _bundles->Bundles.clear();
  model.DownloadBundle();  // the failure is only logged
}

}  // namespace
}  // namespace qs::offers
