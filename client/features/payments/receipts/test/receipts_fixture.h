/*
 * Builds the receipts feature in a container with the real wallets, reward collection and data
 * router, while the backend, the asset bundles, the flags and the neighbouring features are fakes.
 * A test publishes the init data, which makes the model send a request, and the request stays open
 * until the test answers it. The fakes are shared with the container, so a test changes what the
 * feature sees by setting their fields, and reads from them what the feature has asked for.
 */
#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "api/init/records.h"
#include "api/payments/records.h"
#include "base/completion_source.h"
#include "base/text.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/localisation/language_selector_model.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/features/payments/receipts/open_payment_receipt_view_command.h"
#include "client/features/payments/receipts/payment_receipt_model.h"
#include "client/features/payments/receipts/ui/payment_receipts_popup_view.h"
#include "client/features/payments/testing/idle_payments_service.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/scene.h"

namespace qs::payments {

// The requests wait until the test answers them.
struct HeldPaymentsService final : Object, IdlePaymentsService {
  using Response = std::shared_ptr<api::payments::IUnseenPaymentsResponse>;

  // The request gets the next index in Fetches, so Fetches[0] is the first one sent. The
  // cancellation token is ignored; a test that wants a cancelled request has to cancel it through
  // its source.
  Task<Response> GetUnseenPayments(CancellationToken) override { return Fetches.emplace_back().GetTask(); }
  Task<> UpdateUnseenPayments(Texts ids, CancellationToken) override {
    Marked.push_back(Join(ids, " "));
    return Marks.emplace_back().GetTask();
  }

  // A deque leaves its elements in place when it grows at the end, so a reference to an earlier
  // request stays valid while new ones arrive.
  std::deque<CompletionSource<Response>> Fetches;
  std::deque<CompletionSource<>> Marks;
  std::vector<std::string> Marked;
};

struct ReceiptNeighbours final : Object,
                                 localisation::ILanguageSelectorModel,
                                 rewards::FakeAllocatedItemsModel,
                                 rewards::IShowRewardPackRevealCommand,
                                 slots::FakeUnifiedPlayer,
                                 slots::FakeGameSession {
  using Interfaces = TypeList<ILanguageSelectorModel, IAllocatedItemsModel, IShowRewardPackRevealCommand,
                              slots::IUnifiedPlayer, ICurrentGameSession>;

  std::string LanguageCode() const override { return "en"; }
  Task<> SetPlayerLanguage(std::string, CancellationToken) override { return Task<>::FromResult(); }
  bool Execute(std::shared_ptr<const rewards::RewardPacksPayload>, rewards::RewardPackRevealOptions options) override {
    Reveals.push_back(options.OpenOnPopupsUpper ? "above the popup" : "instead of the popup");
    return true;
  }
  // A spinning game is what makes ShouldShowPaymentReceipt false and holds the handler back.
  bool IsPlaying() const override { return IsSpinning; }

  std::vector<std::string> Reveals;
  bool IsSpinning = false;
};

// The feature with the real wallets and collection of rewards. The test plays the backend.
class ReceiptsFixture : public testing::Test {
 protected:
  static constexpr const char* kFlag = "off_platform_unified_payment_receipt";

  ReceiptsFixture() {
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({
        {"POPUP:APPCHARGE_RECIEPT_TIMESTAMP", "{0}, {1}"},
        {"POPUP:APPCHARGE_RECIEPT_OUTOF", "{0} of {1}"},
    });
    // On by default, since the model asks the backend for nothing without it. A test that needs it
    // off clears the set before it publishes the init data.
    _flags->Enabled.insert(kFlag);
    // The subscript alone adds the entry, and with it the bundle exists; without an entry the load
    // of the popup's assets fails.
    _bundles->Bundles["paymentreceipt"];
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_bundles).As<assets::IAssetBundlesProviderModel>().Override();
    container.Instance(_payments).As<IPaymentsService>();
    container.Instance(_api).As<api::uncollected_rewards::IRewardsApi>();
    container.Instance(_owners).AsAllInterfaces();
    container.Instance(_neighbours).AsAllInterfaces();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    container.Instance(Self(&_stage.Engine().GetScene().Create("Engine").Add<utils::VirtualEngine>()))
        .As<utils::IVirtualEngine>();
    // The installers are picked by name rather than taking those of the whole client, so a feature
    // that the receipts come to depend on needs its name here or a fake above.
    for (const char* each : {"WalletInstaller", "UncollectedRewardsModel", "CollectionAnimationModel",
                             "RefreshUncollectedRewardsAndOrbBalanceCommand", "UncollectedRewardsCollectionHelper",
                             "PaymentReceiptInstaller"}) {
      app::BindSlot(container, each);
    }
    Composition::Initialize(container);
    _stage.Step();
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  IPaymentReceiptModel& Receipts() { return Get<IPaymentReceiptModel>(); }
  errors::RecordingErrorReporter& Errors() { return _stage.Errors(); }
  // Loading is counted in blocks, so a block that is not released keeps this true.
  bool IsLoading() { return _stage.Restarts().Blocks > 0; }
  bool IsPopupOpen() { return _stage.Views().IsViewOpen(*views::ViewDefinitions::PaymentReceiptPopup); }

  void ReceiveInitData() {
    Get<network::IDataRouterService>().Publish<api::init::IInitData>(std::make_shared<api::init::InitData>());
  }
  // A payment without more detail is {"transaction_id": ...}.
  void AnswerFetch(const std::string& payments, std::size_t fetch = 0) {
    // The bounds check of at() throws if the request was never sent, which fails the test here.
    // Requests can be answered in any order, such as 2 before 1.
    _payments->Fetches.at(fetch).TrySetResult(
        api::Read<api::payments::UnseenPaymentsResponse>(R"({"payment": [)" + payments + "]}"));
  }
  // Fetches these payments.
  void Receive(const std::string& payments) {
    ReceiveInitData();
    // The index is taken after the publishing, so it is that of the new request: 0 in the first
    // call, 1 in the second if nothing else was fetched. If no request was ever sent, size() - 1
    // wraps around and at() throws.
    AnswerFetch(payments, _payments->Fetches.size() - 1);
  }

  views::ViewStage _stage;
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> _bundles = Make<assets::FakeAssetBundlesProviderModel>();
  const std::shared_ptr<HeldPaymentsService> _payments = Make<HeldPaymentsService>();
  const std::shared_ptr<rewards::HeldRewardsApi> _api = Make<rewards::HeldRewardsApi>();
  const std::shared_ptr<rewards::RewardOwners> _owners = Make<rewards::RewardOwners>();
  const std::shared_ptr<ReceiptNeighbours> _neighbours = Make<ReceiptNeighbours>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
};

}  // namespace qs::payments
