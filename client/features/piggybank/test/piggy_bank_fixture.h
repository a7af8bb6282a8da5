/*
 * Sets up a stage on which the piggy bank models run while the test controls the servers, the
 * player and the costumes around them. The constructor binds the fakes and then initialises the
 * composition. A test usually calls Start, which sends the request for the banks and answers it,
 * then feeds messages in through Push and reads the outcome through Model, Banks and Bank. Fakes
 * with a Held member leave their tasks open until the test completes them.
 */
#pragma once

#include <gmock/gmock.h>

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "api/payments/client.h"
#include "api/payments/records.h"
#include "api/piggy_banks/client.h"
#include "api/piggy_banks/records.h"
#include "api/runtime/reader.h"
#include "base/completion_source.h"
#include "base/format.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/notifications/testing/recording_notifications_model.h"
#include "client/features/piggybank/piggy_bank_model.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/seasons/testing/fake_season_assets.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/store/testing/scripted_payments.h"
#include "client/features/wallet/stashes/stashes_model.h"
#include "engine/testing/stage.h"

namespace qs::piggybank {

// Each request waits until the test answers it.
struct HeldPiggyBanksApi final : Object, api::piggy_banks::IPiggyBanksApi {
  using Answer = std::shared_ptr<api::piggy_banks::IPiggyBanksResponse>;

  // Each request puts a fresh source into Held, so an answer reaches the latest request only.
  // Answering before the request is sent would complete a source that nobody awaits.
  Task<Answer> GetPiggyBanks(CancellationToken) override { return (Held = {}).GetTask(); }
  Task<std::shared_ptr<api::piggy_banks::IPiggyBank>> GetPiggyBankByContributionType(api::piggy_banks::ContributionType,
                                                                                     CancellationToken) override {
    // Makes a test fail visibly if the model starts to ask for single banks.
    throw InvalidOperationException("The client asks for all banks at once");
  }
  CompletionSource<Answer> Held;
};

// Answers catalog requests at once, unlike the held fakes. The test chooses the outcome through
// Answer or Failure, and Requested shows what was asked.
struct BundleCatalogApi final : Object, api::payments::IPaymentsApi {
  Task<std::shared_ptr<api::payments::ICatalogData>> LoadCatalogs(std::vector<std::string> types,
                                                                  std::vector<std::string>,
                                                                  CancellationToken) override {
    // Noted before the failure is thrown, so failed requests count as well. The types "a" and "b"
    // become one entry, "a,b".
    Requested.push_back(Join(types, ","));
    // Thrown inside a coroutine, so it reaches the caller through the task and not from the call
    // itself.
    if (Failure) std::rethrow_exception(Failure);
    co_return api::Read<api::payments::CatalogData>(Answer);
  }
  std::vector<std::string> Requested;
  // Valid JSON without a catalog, so a test that doesn't care about bundles needs no setup.
  std::string Answer = R"({"catalogs": []})";
  std::exception_ptr Failure;

  // Being noreturn, it lets the functions below end without a return value.
  [[noreturn]] static void Refuse() { throw InvalidOperationException("The piggy banks only load catalogs"); }
  Task<std::shared_ptr<api::payments::IPaymentCreatedData>> CreatePayment(api::payments::CreatePaymentRequest,
                                                                          CancellationToken) override {
    Refuse();
  }
  Task<std::shared_ptr<api::payments::IPaymentsTransactionResponse>> GetPaymentTransaction(std::string, std::string,
                                                                                           CancellationToken) override {
    Refuse();
  }
  Task<std::shared_ptr<api::payments::IPaymentsConsumedData>> ProcessUnconsumedPayment(
      api::payments::ConsumePaymentRequest, CancellationToken) override {
    Refuse();
  }
};

struct StashList final : Object, wallet::IStashesModel {
  const wallet::IStashesModel::StashList& Stashes() const override { return All; }
  // Replaces the source on each call, so Held belongs to the latest status request.
  Task<> GetStatus() override { return (Held = {}).GetTask(); }
  wallet::IStashesModel::StashList All;
  CompletionSource<> Held;
};

struct SpinningPlayer final : Object, slots::FakeUnifiedPlayer {
  bool IsPlaying() const override { return Plays; }
  bool Plays = true;
};

// Adds no behaviour and merely joins the fake to Object, as the other fakes here do.
struct AllocatedItems final : Object, rewards::FakeAllocatedItemsModel {};

// Costumes that arrive when the test says so.
struct HeldCostumes final : Object, seasons::FakeSeasonAssets {
  Task<std::shared_ptr<GameObject>> GetZarnelPigletCostume(std::string variant) override {
    // There is one source per variant, so the costumes can arrive or fail independently and in any
    // order. Looking up a variant that was never requested just creates an unused entry.
    return (Held[variant] = {}).GetTask();
  }
  std::map<std::string, CompletionSource<std::shared_ptr<GameObject>>> Held;
};

// The real models of the piggy banks, with everything around them in the test's hands.
class PiggyBankFixture : public testing::Test {
 protected:
  PiggyBankFixture() {
    auto& container = stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(hub).As<notifications::INotificationsModel>();
    container.Instance(bankApi).As<api::piggy_banks::IPiggyBanksApi>().Override();
    container.Instance(bundles).As<api::payments::IPaymentsApi>();
    container.Instance(payments).As<payments::IPaymentsService>();
    container.Instance(stashes).As<wallet::IStashesModel>();
    container.Instance(player).As<slots::IUnifiedPlayer>();
    container.Instance(items).As<rewards::IAllocatedItemsModel>();
    container.Instance(costumes).As<seasons::ISeasonAssetsDownloadManager>();
    for (const char* each : {"PersistentStoreModel", "PiggyBankInstaller"}) app::BindSlot(container, each);
    // Comes after the bindings, so that whatever is resolved from here on finds the fakes in
    // place.
    Composition::Initialize(container);
  }

  template <class T>
  T& Get() {
    return stage.Container().Get<T>();
  }
  IPiggyBankModel& Model() { return Get<IPiggyBankModel>(); }
  IPiggyBanksReader& Banks() { return Model().PiggyBankData(); }
  // Dereferences the result, so call it only for a type whose bank the model can return.
  IPiggyBank& Bank(api::piggy_banks::ContributionType type) { return *Banks().GetPiggyBank(type); }

  // Ends the request that the model has sent. Each bank is an object without its braces.
  void AnswerWith(const std::vector<std::string>& banks) {
    // The entries "id": 7 and "id": 8 become [{"id": 7}, {"id": 8}]. No entries must give [] and
    // not [{}], which would be a bank without any data.
    bankApi->Held.TrySetResult(api::Read<api::piggy_banks::PiggyBanksResponse>(
        R"({"piggy_banks": [)" + (banks.empty() ? "" : "{" + Join(banks, "}, {") + "}") + "]}"));
  }
  void Start(const std::vector<std::string>& banks) {
    // Startup goes first, because its request creates the source that AnswerWith completes.
    Model().Startup();
    AnswerWith(banks);
  }
  template <class Message>
  void Push(const std::string& message) {
    // Takes the message without its outer braces, like the banks in AnswerWith, and publishes it
    // under its const type.
    Get<network::IDataRouterService>().Publish<const Message>(api::Read<Message>("{" + message + "}"));
  }

  // Declared before the fakes, so it is there when they are made and is destroyed after the
  // fixture has let go of them.
  Stage stage;
  const std::shared_ptr<notifications::RecordingNotificationsModel> hub =
      Make<notifications::RecordingNotificationsModel>();
  const std::shared_ptr<HeldPiggyBanksApi> bankApi = Make<HeldPiggyBanksApi>();
  const std::shared_ptr<BundleCatalogApi> bundles = Make<BundleCatalogApi>();
  const std::shared_ptr<store::ScriptedPayments> payments = Make<store::ScriptedPayments>();
  const std::shared_ptr<StashList> stashes = Make<StashList>();
  const std::shared_ptr<SpinningPlayer> player = Make<SpinningPlayer>();
  const std::shared_ptr<AllocatedItems> items = Make<AllocatedItems>();
  const std::shared_ptr<HeldCostumes> costumes = Make<HeldCostumes>();
};

}  // namespace qs::piggybank
