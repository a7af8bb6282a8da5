/*
 * Prepares a stage on which the inbox screens run against fakes of the inbox, the push channel,
 * the pictures, the reactions and the neighbouring features. The presenters and the command come
 * from the real composition step. A test steers the fakes through their public fields and
 * completion sources, then reads from the logs what the screens did. Logged, Calls and Reported
 * empty what they return, so a check sees just what has happened since the previous one. Loads,
 * clicks and reactions can be held open, which lets a test look at the states in between.
 */
#pragma once

#include <gmock/gmock.h>

#include <map>

#include "base/promise_utils.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/topbar_model.h"
#include "client/core/assets/testing/fake_cached_texture.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/crm/variable/variable_crm_products.h"
#include "client/features/inbox/crm_inbox_analytics_model.h"
#include "client/features/inbox/crm_inbox_push_service.h"
#include "client/features/inbox/crm_outside_inbox_model.h"
#include "client/features/inbox/crm_reaction_provider.h"
#include "client/features/inbox/testing/fake_inbox.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "engine/graphics/texture.h"

namespace qs::inbox {

// The channel is open from the start, so a click goes out without a wait unless a test sets IsOpen
// to false.
struct FakePushChannel final : Object, ICrmInboxPushService {
  network::push::LogLevel LogLevel() const override { return {}; }
  void SetLogLevel(network::push::LogLevel) override {}
  bool IsSubscribed() const override { return IsOpen; }
  bool IsOpen = true;
};

struct FakeOutsideInbox final : Object, ICrmOutsideInboxModel {
  bool TryShowCrmInLobby() override { return false; }
  bool IsCrmInboxItem(const std::string&) const override { return false; }
  // Closing works once per offer. With IsOffering true the first call adds 1 to TimesClosed and
  // returns true; a second call adds 0 and returns false, because the exchange has cleared the
  // flag.
  bool TryCrmCloseOutsideInbox() override {
    TimesClosed += IsOffering;
    return std::exchange(IsOffering, false);
  }
  bool IsOffering = false;
  int TimesClosed = 0;
};

// What the items have caused, in order. The test decides when a reaction ends.
struct Reactions final : Object {
  std::vector<std::string> Log;
  std::vector<CrmReactionPayload> Payloads;
  // While this is empty, a reaction is complete as soon as it starts. Once it is set, later
  // reactions wait on this one source until the test completes it or takes it out.
  std::optional<CompletionSource<>> Held;
  Event<> Redirected;
};

struct FakeReactionProvider final : Object, ICrmReactionProvider {
  // Providers are transient, so a test has no pointer to the one a view uses. It raises the shared
  // event instead, and the provider passes it on as its own RedirectPerformed.
  FakeReactionProvider() {
    _reactions.Redirected += {this, [this] { RedirectPerformed(); }};
  }
  Task<> ReactToClickResponse(std::shared_ptr<api::crm::ICrmTarget> target, CrmReactionPayload payload) override {
    // The target is logged when its reaction starts, not when it ends, so the log shows the order
    // even while Held keeps the task open.
    _reactions.Log.push_back(std::to_string(target->TargetId));
    _reactions.Payloads.push_back(std::move(payload));
    return _reactions.Held ? _reactions.Held->GetTask() : Task<>::FromResult();
  }
  Reactions& _reactions = Inject<Reactions>();
};

// Each URL has a picture, which arrives when the test says so.
struct FakePictures final : Object, assets::ITextureDownloadModel {
  std::shared_ptr<IPromise<std::shared_ptr<Texture>>> GetTexture(const std::string&) override { return nullptr; }
  std::shared_ptr<assets::ICachedTexture> GetCachedTexture(const std::string& url) override {
    if (url.empty()) return nullptr;
    auto& picture = ByUrl[url];
    // A failed picture is replaced by a new one, so that a second request for the same URL can
    // succeed. Otherwise callers share the one in ByUrl, where the test finds it to call Arrive or
    // Fail.
    if (!picture || picture->DownloadFailed()) picture = Make<assets::FakeCachedTexture>();
    if (AreThere) picture->Arrive(Make<Texture>(2, 2));
    return picture;
  }
  std::shared_ptr<assets::ICachedTexture> GetFreshCachedTexture(const std::string&) override { return nullptr; }
  bool IsCachedTextureInUse(const std::string&) const override { return false; }

  bool AreThere = true;
  std::map<std::string, std::shared_ptr<assets::FakeCachedTexture>> ByUrl;
};

// One object plays four interfaces and writes to one log, so a test can check the order between
// them, for example that the recording stops before the shop opens.
struct FakeNeighbours final : Object,
                              shop::IOpenShopCommands,
                              analytics::IInteractionAnalyticsModel,
                              app::ITopbarModel,
                              crm::IVariableCrmProducts {
  void OpenDefault() override { Log.push_back("shop"); }
  void OpenInTab(shop::ShopTab) override {}
  void OpenInTabWithHistory(shop::ShopTab, bool) override {}
  void OpenWithLocation(const std::string&) override {}
  void OpenAfterDripPackagePurchase() override {}
  void OpenFromCharms(bool) override {}
  void OpenFromCharmsSummary() override {}

  void StartRecording(const std::string& name, std::source_location) override { Log.push_back(name); }
  void StopRecording() override { Log.push_back("stop recording"); }

  collections::IBindableProperty<bool>& IsEnabled() override { return IsTopBarEnabled; }
  void StartBlockingOperation() override {}
  void EndBlockingOperation() override {}

  std::optional<crm::VariableCrmStoreProducts> TryGetCrmStoreProducts(const api::crm::ICrm&) override {
    return Products;
  }
  // Setting LocalPrices is what turns local pricing on. LoadLocalPrices dereferences the optional
  // without a check, so it may be called only when this returns true.
  bool IsLocalPricingEnabled() const override { return LocalPrices.has_value(); }
  Task<crm::VariableCrmStoreProducts> LoadLocalPrices(crm::VariableCrmStoreProducts, CancellationToken) override {
    return LocalPrices->GetTask();
  }

  std::vector<std::string> Log;
  collections::MutableBindableProperty<bool> IsTopBarEnabled{true};
  crm::VariableCrmStoreProducts Products;
  std::optional<CompletionSource<crm::VariableCrmStoreProducts>> LocalPrices;
};

class InboxScreensFixture : public testing::Test {
 protected:
  using ItemPtr = std::shared_ptr<FakeInboxItem>;

  InboxScreensFixture() {
    Container& container = _stage.Container();
    container.Instance(_inbox).As<ICrmInboxModel>();
    container.Instance(_channel).As<ICrmInboxPushService>();
    container.Instance(_outside).As<ICrmOutsideInboxModel>();
    container.Instance(_reactions);
    // Bound by type rather than as an instance, since a view that asks for a provider gets its
    // own; what they do is gathered in the one Reactions instance bound above.
    container.Bind<FakeReactionProvider>().As<ICrmReactionProvider>().Transient();
    container.Instance(_pictures).As<assets::ITextureDownloadModel>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    container.Bind<CrmInboxAnalyticsModel>();
    container.Instance(_neighbours)
        .As<shop::IOpenShopCommands, analytics::IInteractionAnalyticsModel, app::ITopbarModel,
            crm::IVariableCrmProducts>();
    // Binds composition steps by name. The last is the inbox screens' own, so the tests run the
    // presenters and the command that it registers.
    for (const char* each : {"AlarmScheduler", "OpenViewBasedOnOrientationCommand", "CrmInboxScreensInstaller"}) {
      app::BindSlot(container, each);
    }
  }

  // The events logged since the last call: "crm_shown offer-1".
  std::vector<std::string> Logged() {
    std::vector<std::string> events;
    for (const auto& each : std::exchange(_analytics->Events, {})) {
      // An event without an item keeps the space after its name, so it has to be expected as
      // "crm_inbox_button_clicked " with the blank at the end.
      events.push_back(each.ActionType + " " + each.ItemId.value_or(""));
    }
    return events;
  }
  std::vector<std::string> Calls() { return std::exchange(_inbox->Calls, {}); }
  std::vector<std::string> Reported() {
    std::vector<std::string> errors;
    for (const auto& each : std::exchange(_stage.Errors().Reports, {})) errors.push_back(each.Reported.Description);
    return errors;
  }
  // The backend accepts the click on the item.
  void Accept(const ItemPtr& item) { _inbox->Answer.TrySetResult(item); }

  // Declared first, so the stage is built before the fakes and destroyed after them.
  views::ViewStage _stage;
  const std::shared_ptr<FakeInboxModel> _inbox = Make<FakeInboxModel>();
  const std::shared_ptr<FakePushChannel> _channel = Make<FakePushChannel>();
  const std::shared_ptr<FakeOutsideInbox> _outside = Make<FakeOutsideInbox>();
  const std::shared_ptr<Reactions> _reactions = Make<Reactions>();
  const std::shared_ptr<FakePictures> _pictures = Make<FakePictures>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  const std::shared_ptr<FakeNeighbours> _neighbours = Make<FakeNeighbours>();
};

}  // namespace qs::inbox
