/*
 * Tests the list of unseen payments and the popup handler against a backend that the test plays.
 * Init data, a push message or the end of a pause makes the model ask for payments; the request
 * then waits in a queue until the test answers, fails or cancels it by its index. The order of the
 * answers is therefore free, which lets the tests check late and outdated ones. The handler's
 * tests go on from a received list to the opening of the popup.
 */
#include <gmock/gmock.h>

#include "client/core/debug/testing/console_commands.h"
#include "client/features/payments/receipts/test/receipts_fixture.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"

namespace qs::payments {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class PaymentReceiptModelTest : public ReceiptsFixture {
 protected:
  PaymentReceiptModelTest() {
    // Counts the completed fetches, since the event follows each of them; failed and cancelled
    // ones leave the count alone.
    Receipts().UnseenPaymentsReceived += [this] { ++_lists; };
  }
  std::vector<std::string> Unseen() {
    std::vector<std::string> ids;
    for (const auto& each : Receipts().UnseenPayments()) ids.push_back(each->TransactionId);
    return ids;
  }
  void PublishPush() {
    using namespace api::payments;
    Get<network::IDataRouterService>().Publish<IUnseenPaymentsMessage>(std::make_shared<UnseenPaymentsMessage>());
  }

  int _lists = 0;
};

TEST_F(PaymentReceiptModelTest, FetchesAtTheStartAfterAPauseAndWhenThereIsNews) {
  EXPECT_FALSE(Receipts().IsPaymentReceiptCallPending());
  ReceiveInitData();
  EXPECT_TRUE(Receipts().IsPaymentReceiptCallPending());
  AnswerFetch("");
  EXPECT_FALSE(Receipts().IsPaymentReceiptCallPending());
  EXPECT_FALSE(Receipts().ShouldShowPaymentReceipt());

  // The push starts the second fetch and the pause none; the third comes when the pause ends. Only
  // the first has been answered so far.
  PublishPush();
  _stage.Engine().Pause(true);
  EXPECT_THAT(_payments->Fetches, SizeIs(2));
  _stage.Engine().Pause(false);
  ASSERT_THAT(_payments->Fetches, SizeIs(3));
  AnswerFetch(R"({"transaction_id": "a"}, {"transaction_id": "b"})", 2);
  EXPECT_TRUE(Receipts().ShouldShowPaymentReceipt());
  _neighbours->IsSpinning = true;
  EXPECT_FALSE(Receipts().ShouldShowPaymentReceipt());
  // Request 1 was sent before request 2 but is answered after it, and its c replaces a and b.
  AnswerFetch(R"({"transaction_id": "c"})", 1);
  EXPECT_THAT(Unseen(), ElementsAre("c"));  // the last answer counts
  EXPECT_EQ(_lists, 3);
}

TEST_F(PaymentReceiptModelTest, TakesTheBalancesFromTheAnswer) {
  ReceiveInitData();
  // The answer lists no payments here, only the user's currencies, and the wallet takes the 70
  // coins from it.
  _payments->Fetches[0].TrySetResult(api::Read<api::payments::UnseenPaymentsResponse>(
      R"({"user": {"currencies": [{"type": "coins", "value": 70}]}})"));
  EXPECT_EQ(Get<wallet::IWalletsModel>().ServerBalance(wallet::CurrencyType::Coins), 70);
}

TEST_F(PaymentReceiptModelTest, AsksForNothingWithoutItsFlag) {
  _flags->Enabled.clear();
  ReceiveInitData();
  // Init data, preloading and marking each have their own way to the backend or the bundles, so
  // each is tried without the flag.
  Receipts().DownloadBundle();
  EXPECT_FALSE(Receipts().IsPaymentReceiptCallPending());
  EXPECT_TRUE(Receipts().UpdatePaymentAsSeen("a").IsDone());
  EXPECT_THAT(_payments->Fetches, IsEmpty());
  EXPECT_THAT(_payments->Marked, IsEmpty());
  EXPECT_THAT(_bundles->Requested, IsEmpty());
}

TEST_F(PaymentReceiptModelTest, OffersARestartAfterAFailedFetchButNotAfterACancelledOne) {
  ReceiveInitData();
  _payments->Fetches[0].TrySetCancelled();
  EXPECT_THAT(Errors().Reports, IsEmpty());
  EXPECT_TRUE(Receipts().IsPaymentReceiptCallPending());

  ReceiveInitData();
  _payments->Fetches[1].TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_TRUE(Receipts().IsPaymentReceiptCallPending());
  ASSERT_THAT(Errors().Reports, SizeIs(1));
  EXPECT_EQ(Errors().Reports[0].Reported.Description, "ERROR_POPUP:UNSEEN_PAYMENTS_LOAD_FAILED");
  EXPECT_EQ(Errors().Reports[0].Callback, _stage.Restarts().RestartAction());
  EXPECT_EQ(_lists, 0);

  Receipts().FetchUnseenPayments();  // in the background
  _payments->Fetches[2].TrySetException(std::make_exception_ptr(Exception("no connection")));
  ASSERT_THAT(Errors().Reports, SizeIs(2));
  EXPECT_EQ(Errors().Reports[1].Severity, errors::ErrorSeverity::Silent);

  // The reset stands for the restart that the player was offered. The memory of the earlier
  // failure has to outlast it, or this failure would offer a restart again.
  Composition::Reset(_stage.Container());
  ReceiveInitData();
  _payments->Fetches[3].TrySetException(std::make_exception_ptr(Exception("no connection")));
  ASSERT_THAT(Errors().Reports, SizeIs(3));
  EXPECT_EQ(Errors().Reports[2].Severity, errors::ErrorSeverity::Silent) << "a restart for ever would lock him out";
  EXPECT_FALSE(Receipts().IsPaymentReceiptCallPending()) << "his rewards wait for no receipt";
}

TEST_F(PaymentReceiptModelTest, ForgetsThePaymentsAtARestart) {
  Receive(R"({"transaction_id": "a"})");
  Composition::Reset(_stage.Container());
  EXPECT_THAT(Unseen(), IsEmpty()) << "the next account has others";
  EXPECT_FALSE(Receipts().ShouldShowPaymentReceipt());
}

TEST_F(PaymentReceiptModelTest, ListsAPaymentNoMoreOnceItIsMarkedAsSeen) {
  const char* const both = R"({"transaction_id": "a"}, {"transaction_id": "b"})";
  Receive(both);
  const auto failed = Receipts().UpdatePaymentAsSeen("a");
  failed.Ignore();
  _payments->Marks[0].TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_TRUE(failed.IsFailed());
  EXPECT_THAT(Unseen(), ElementsAre("a", "b"));

  // This request has index 1, as Receive used 0. It is answered after the mark has succeeded, but
  // its content still lists a, so the model has to leave out what it knows to be marked.
  ReceiveInitData();  // this answer was written before the backend knew
  const auto marked = Receipts().UpdatePaymentAsSeen("a");
  _payments->Marks[1].TrySetResult();
  EXPECT_THAT(Unseen(), ElementsAre("b"));
  AnswerFetch(both, 1);
  EXPECT_THAT(Unseen(), ElementsAre("b"));
  EXPECT_THAT(_payments->Marked, ElementsAre("a", "a"));
}

TEST_F(PaymentReceiptModelTest, ShowsItsSampleInTheEditor) {
  auto& files = Platform::Get<IFiles>();
  const std::string file = "/Debug/Payments/unseen_payments-01.json";
  files.Write(Platform::Get<Folders>().StreamingAssets + file,
              files.ReadText("sandbox/content/streaming_assets" + file));
  _stage.Platform().Device->Facts.IsEditor = true;
  // The second round shows that sample-1 returns with the next fetch, unlike a real payment that
  // has been marked, and that the sample replaces the backend's a both times.
  for (int round = 0; round < 2; ++round) {
    Receive(R"({"transaction_id": "a"})");
    EXPECT_THAT(Unseen(), ElementsAre("sample-1", "sample-2"));
    Spawn(Receipts().UpdatePaymentAsSeen("sample-1"));
    EXPECT_THAT(Unseen(), ElementsAre("sample-2"));
  }
  EXPECT_THAT(_payments->Marked, IsEmpty());
}

TEST_F(PaymentReceiptModelTest, CanBeToldOfAPaymentByTheConsoleOnce) {
  auto& files = Platform::Get<IFiles>();
  const std::string file = "/Debug/Payments/unseen_payments.json";
  files.Write(Platform::Get<Folders>().StreamingAssets + file,
              files.ReadText("sandbox/content/streaming_assets" + file));
  const debug::ConsoleCommands commands(_stage.Container(), "PaymentReceiptDebugCommand");
  // Two runs of the command lead to one fetch. No init data is published here, so that fetch comes
  // from the command.
  for (int run = 0; run < 2; ++run) commands.All().at(0).Execute({});
  EXPECT_THAT(_payments->Fetches, SizeIs(1));
}

// What the popups' set does with the handler that the feature registers.
class PaymentReceiptHandlerTest : public ReceiptsFixture {
 protected:
  void SetUp() override {
    _handler = popups::HandlerSlot::LobbyOrder().Find("PaymentReceiptHandler")->Value(_stage.Container());
    _handler->Enable();
  }
  void TearDown() override { _handler->Destroy(); }

  std::shared_ptr<popups::IHandler> _handler;
};

TEST_F(PaymentReceiptHandlerTest, OpensThePopupOnceForAList) {
  EXPECT_FALSE(_handler->TryExecuteAction());
  Receive(R"({"transaction_id": "a"})");
  _neighbours->IsSpinning = true;
  // While a slot game is playing the handler declines but keeps the list for later: the next
  // attempt opens the popup.
  EXPECT_FALSE(_handler->TryExecuteAction());
  _neighbours->IsSpinning = false;
  EXPECT_TRUE(_handler->TryExecuteAction());
  EXPECT_TRUE(IsPopupOpen());
  EXPECT_FALSE(IsLoading());
  // The list has had its turn. A new fetch gives another one even with the same payment, and so
  // does switching the handler off and on.
  EXPECT_FALSE(_handler->TryExecuteAction());

  Receive(R"({"transaction_id": "a"})");
  EXPECT_TRUE(_handler->TryExecuteAction());
  _handler->Disable();
  _handler->Enable();
  EXPECT_TRUE(_handler->TryExecuteAction());
}

TEST_F(PaymentReceiptHandlerTest, OpensNoPopupWithoutItsAssets) {
  _bundles->Bundles.clear();
  Receive(R"({"transaction_id": "a"})");
  // The attempt counts as taken although no popup appears, because the handler answers without
  // knowing how the load of the assets will end.
  EXPECT_TRUE(_handler->TryExecuteAction());
  EXPECT_FALSE(IsLoading());
  ASSERT_THAT(Errors().Reports, SizeIs(1));
  EXPECT_EQ(Errors().Reports[0].Severity, errors::ErrorSeverity::Silent);
  Receive(R"({"transaction_id": "a"})");
  EXPECT_FALSE(_handler->TryExecuteAction());
  EXPECT_FALSE(IsPopupOpen());
}

// The popup could not be left, because only a receipt can be collected.
TEST_F(PaymentReceiptHandlerTest, OpensNoPopupIfNothingIsLeftToShow) {
  Receive(R"({"transaction_id": "a"})");
  // While the download is held, the first round receives an empty list and the second restarts the
  // client, so the popup has no receipt left by the time the assets arrive.
  for (const bool isRestarting : {false, true}) {
    _bundles->HoldDownloads();
    Receive(R"({"transaction_id": "a"})");
    EXPECT_TRUE(_handler->TryExecuteAction());
    EXPECT_TRUE(IsLoading());
    isRestarting ? _stage.Restarts().Restart() : Receive("");
    _bundles->FinishDownloads();
    EXPECT_FALSE(IsLoading());
    EXPECT_FALSE(IsPopupOpen());
  }
  EXPECT_THAT(Errors().Reports, IsEmpty());
}

}  // namespace
}  // namespace qs::payments
