/*
 * Provides the fixture for the CRM delivery tests and the doubles behind it: a clock that moves on
 * demand, an API that records calls, and a downloader without a network. The fixture puts them
 * into a container and resolves the real service from it, so that tests drive the service through
 * the router and its public interface. StartProgram replaces container, router and service, while
 * clock, files, doubles and listeners stay. After it a test has to call Initialise and then
 * Listen, which the StartWith methods do together. Calls to the doubles can be held back until
 * Finish releases them.
 */
#pragma once

#include <algorithm>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/crm/client.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/completion_source.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/time_manager.h"
#include "client/core/network/account_in_use.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/timing/time.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_service.h"
#include "client/features/crm/delivery/impl/crm_assets_downloader.h"
#include "engine/testing/stage.h"

namespace qs::crm {

// The game clock and its alarms. The time stands still until the test advances it.
class TestTime final : public Object, public app::IServerTimeProvider, public app::ITimeManager, utils::ITime {
 public:
  // Runs the alarms that fall due in order of time, with the clock set to the moment of each.
  // Alarms that a callback adds are run in the same call if they still fit: with one at 5 that
  // sets another 3 seconds later, Advance(10) stops at 5, 8 and 10. Advance(0) runs what is due
  // now.
  void Advance(int seconds) {
    const DateTime end = _now + TimeSpan::FromSeconds(seconds);
    while (!_alarms.empty() && _alarms.begin()->first <= end) {
      // An alarm with a negative delay lies in the past, and it must not turn the clock back.
      _now = std::max(_now, _alarms.begin()->first);
      // The action is copied and its entry erased before the call, because the callback may add
      // alarms and so change the map.
      const Action next = _alarms.begin()->second;
      _alarms.erase(_alarms.begin());
      next();
    }
    _now = end;
  }

  // utils::ITime is a private base, so other code gets this interface just through here. The cast
  // is sound because the fixture creates the clock as a non-const object.
  utils::ITime& Time() const override { return const_cast<TestTime&>(*this); }
  DateTime Now() const override { return _now; }
  TimeSpan GetUtcOffset() const override { return UtcOffset; }
  void Resync(DateTime) override {}
  void SyncDeviceElapsedTime(TimeSpan) override {}

  TimeSpan TimeFromStartup() const override { return {}; }
  // Alarms for the same moment run in the order in which they were added, as a multimap keeps
  // equal keys in that order.
  void AddAlarm(TimeSpan delay, Action callback) override { _alarms.emplace(_now + delay, std::move(callback)); }
  bool HasAlarm(const Action&) const override { return false; }
  // Nothing is taken out, so an alarm that the service removes still rings in Advance.
  void RemoveAlarm(const Action&) override {}

  TimeSpan UtcOffset;

 private:
  DateTime _now{2026, 12, 26, 10};
  std::multimap<DateTime, Action> _alarms;
};

// Records the logged actions as "clicked A" or "clicked A {"phone":"1"} token".
class TestCrmApi final : public Object, public api::crm::ICrmApi {
 public:
  using Logged = std::shared_ptr<const api::crm::CrmActionLoggedData>;
  using Sent = std::shared_ptr<const api::crm::CrmMobilePayloadSentData>;

  Task<Logged> LogCrmAction(std::string eventType, std::string offerId, std::string data, std::string token,
                            CancellationToken) override {
    // Recorded before the offline check, so that a test also sees reports that fail. Empty data
    // and an empty token leave no gap in the text.
    Actions.push_back(eventType + " " + offerId + (data.empty() ? "" : " " + data) +
                      (token.empty() ? "" : " " + token));
    if (IsOffline) throw Exception("offline");
    co_return api::Read<api::crm::CrmActionLoggedData>(LogAnswer);
  }
  Task<Sent> SendDeeplinkMobilePayload(OrderedMap<std::string, std::string> payload, std::string utcOffset,
                                       CancellationToken) override {
    UtcOffsets.push_back(utcOffset);
    if (IsHeld) co_await _released.GetTask();
    // The answer is read after the wait, so a test may still change PayloadAnswer while the call
    // is held.
    co_return api::Read<api::crm::CrmMobilePayloadSentData>(PayloadAnswer);
  }

  // Empties the list, so that the next expectation sees just what was logged since.
  std::vector<std::string> TakeActions() { return std::exchange(Actions, {}); }

  std::vector<std::string> Actions;
  std::vector<std::string> UtcOffsets;
  std::string LogAnswer = "{}";
  std::string PayloadAnswer = "{}";
  bool IsOffline = false;
  bool IsHeld = false;  // until Finish, nothing answers a payload

  void Finish() {
    IsHeld = false;
    // A new source is in place before the waiting calls go on. One that is held again from within
    // them waits for the next Finish instead of passing at once.
    std::exchange(_released, {}).TrySetResult();
  }

 private:
  CompletionSource<> _released;
};

// Returns each URL as the content of its file, at once or when the test lets it.
class TestDownloader final : public Object, public ICrmAssetsDownloader {
 public:
  // The URLs are taken by value because they must live on in the coroutine while it waits.
  Task<CrmAssets> Download(std::vector<std::string> urls) override {
    Urls.insert(Urls.end(), urls.begin(), urls.end());
    if (IsHeld) co_await _released.GetTask();
    CrmAssets files;
    for (const std::string& url : urls) {
      // Checked after the wait: what counts is whether the downloader is offline at the release.
      // One missing file fails the whole download, even if others were ready.
      if (IsOffline || url == "missing") throw Exception("404");
      files.emplace_back(url.begin(), url.end());
    }
    co_return files;
  }
  void Finish() {
    IsHeld = false;
    std::exchange(_released, {}).TrySetResult();
  }

  std::vector<std::string> Urls;
  bool IsHeld = false;
  bool IsOffline = false;

 private:
  CompletionSource<> _released;
};

// One program run after the other, with the same files and the same clock.
class CrmDeliveryTest : public testing::Test {
 protected:
  struct Listener final : Object {
    // Keeps the item and never closes it, so a popup stays on the screen until the test itself
    // ends it.
    void OnCrm(const std::shared_ptr<ICrmItem>& item) { Items.push_back(item); }
    std::vector<std::string> Take() {
      std::vector<std::string> ids;
      for (const auto& each : std::exchange(Items, {})) ids.push_back(each->OfferId());
      return ids;
    }
    std::vector<std::shared_ptr<ICrmItem>> Items;
  };

  // The clock, the doubles and the listeners have initialisers in the class, so they exist before
  // this body hands them to the container.
  CrmDeliveryTest() { StartProgram(); }

  // Alarms that the former run has set stay in the clock and may still ring after this. The
  // listeners keep their items too, so a test that looks at the new run alone calls Take first.
  void StartProgram() {
    _container = Make<Container>();
    app::BindSlot(*_container, "CrmServiceInstaller");
    _router = Make<network::DataRouterService>();
    _container->Instance(_router).As<network::IDataRouterService>();
    _container->Instance(_time).As<app::IServerTimeProvider, app::ITimeManager>();
    _container->Instance(_user).As<account::IUserService>();
    _container->Instance(_analytics).As<analytics::IAnalyticsEventService>();
    _container->Instance(_api).As<api::crm::ICrmApi>().Override();
    _container->Instance(_restarts).As<app::IRestartManager>();
    _container->Bind<network::AccountInUse>();
    _container->Instance(_downloader).As<ICrmAssetsDownloader>().Override();
    // Resolving builds the service, which already reads and cleans its store here, before
    // Initialise.
    _service = _container->Resolve<ICrmService>();
    _service->InvocationError += [this](std::exception_ptr failure) { _errors.push_back(MessageOf(failure)); };
  }

  // The same kinds are used for delivery and for removal. The default targets include Blank,
  // because that is the target of the offers that Crm makes.
  void Listen(CrmDeliveryKind kind, CrmTargetKinds targets = {CrmTargetKind::Blank, CrmTargetKind::Coins}) {
    _service->Subscribe(kind, targets, {_listener.get(), &Listener::OnCrm});
    _service->SubscribeToRemoving(kind, targets, {_removed.get(), &Listener::OnCrm});
  }
  void StartWithPopups(int limit = 30) {
    // The arguments are the size of the queue, the pause between popups in seconds, and the time
    // an offer may wait. Left empty, the last one gives the default, under which tests see an
    // offer gone after 301 seconds. A failed ASSERT leaves just this method, and the test goes on.
    ASSERT_TRUE(_service->Initialise(limit, 1, {}));
    Listen(CrmDeliveryKind::ImagePopup);
    Listen(CrmDeliveryKind::Dynamic);
  }
  void StartWithBoards() {
    ASSERT_TRUE(_service->Initialise(30, 1, {}));
    Listen(CrmDeliveryKind::BannerDynamic);
    Listen(CrmDeliveryKind::ImageTile);
  }

  // `more` are further members of the CRM: R"("priority": 5)".
  static std::shared_ptr<api::crm::ICrm> Crm(const std::string& id, const std::string& type,
                                             const std::string& more = {}, const std::string& methodMore = {}) {
    // `more` goes beside the delivery method and `methodMore` inside it, each with a comma if it
    // isn't empty. The texts are pasted in as they are, so a quote or a backslash in an id would
    // break the JSON.
    return api::Read<api::crm::Crm>(R"({"offer_id": ")" + id + R"(", "delivery_method": {"type": ")" + type +
                                    R"(", "url": "picture", "target": {"type": "blank", "token": "t"})" +
                                    (methodMore.empty() ? "" : ", ") + methodMore + "}" + (more.empty() ? "" : ", ") +
                                    more + "}");
  }
  // Takes the way of a message from the backend. The tests look at the result right after it,
  // without waiting.
  void Push(const std::string& id, const std::string& type, const std::string& more = {},
            const std::string& methodMore = {}) {
    _router->Publish<api::crm::ICrm>(Crm(id, type, more, methodMore));
  }
  // The player record comes once while the user service still has the former id, and again after
  // the change. GameId is set before UserChanged so that handlers already find the new one.
  void BecomePlayer(const std::string& gameAccountId) {
    _router->Publish<api::shared::IPlayer>(
        std::make_shared<api::shared::Player>(api::shared::Player{.GameAccountId = gameAccountId}));
    _user->GameId = gameAccountId;
    _user->UserChanged();
    _router->Publish<api::shared::IPlayer>(
        api::Read<api::shared::Player>(R"({"game_account_id": ")" + gameAccountId + R"("})"));
  }
  std::vector<std::string> Take() { return _listener->Take(); }

  // Declared first, so it is set up before the other members and taken down after them.
  Stage _stage;
  const std::shared_ptr<TestTime> _time = Make<TestTime>();
  const std::shared_ptr<account::FakeUserService> _user = Make<account::FakeUserService>();
  const std::shared_ptr<TestCrmApi> _api = Make<TestCrmApi>();
  const std::shared_ptr<app::FakeRestartManager> _restarts = Make<app::FakeRestartManager>();
  const std::shared_ptr<TestDownloader> _downloader = Make<TestDownloader>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  const std::shared_ptr<Listener> _listener = Make<Listener>();
  const std::shared_ptr<Listener> _removed = Make<Listener>();
  std::vector<std::string> _errors;
  std::shared_ptr<network::DataRouterService> _router;
  std::shared_ptr<Container> _container;
  std::shared_ptr<ICrmService> _service;
};

}  // namespace qs::crm
