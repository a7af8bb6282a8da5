#pragma once

#include <map>
#include <memory>
#include <optional>
#include <utility>

#include "api/crm/forward.h"
#include "base/container.h"
#include "base/time.h"
#include "client/features/crm/crm_service.h"

namespace qs::account {
class IUserService;
}
namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::network {
class IDataRouterService;
}

namespace qs::crm {

class CrmActionLog;
class CrmBoard;
class CrmCache;
class CrmItem;
class CrmQueue;
class ICrmAssetsDownloader;

class CrmService final : public Object, public ICrmService {
 public:
  CrmService();

  bool Initialise(int queueLimit, int interval, std::optional<int> availableFor) override;

  void Subscribe(CrmDeliveryKind delivery, const CrmTargetKinds& targets, Listener listener) override;
  void Unsubscribe(CrmDeliveryKind delivery, const CrmTargetKinds& targets, const Listener& listener) override;
  void SubscribeToRemoving(CrmDeliveryKind delivery, const CrmTargetKinds& targets, Listener listener) override;
  void UnsubscribeFromRemoving(CrmDeliveryKind delivery, const CrmTargetKinds& targets,
                               const Listener& listener) override;

  bool IsEnabled() const override { return _isEnabled; }
  void SetIsEnabled(bool isEnabled) override;
  void Add(std::shared_ptr<api::crm::ICrm> crm, bool topPriority, bool areActionsLogged) override;
  void ClearQueue() override;
  void Retire(ICrmItem& item) override;
  void Postpone(const std::shared_ptr<ICrmItem>& item, Listener listener) override;

  // The rest is for the items.

  Event<> PlayerChanged;  // to another game account

  // How long an item that is due may wait until it is shown.
  TimeSpan LongestWait() const { return _longestWait; }
  bool HasListenersFor(const CrmItem& item) const;
  // Gives the item to its listeners. If it is remembered, its first time is stored.
  void Release(const std::shared_ptr<CrmItem>& item, bool isRemembered);
  // Tells the listeners that the item is no longer valid.
  void Withdraw(CrmItem& item);
  void ForgetFirstShown(const CrmItem& item);

  app::IServerTimeProvider& Time = Inject<app::IServerTimeProvider>();
  app::ITimeManager& Timers = Inject<app::ITimeManager>();  // run on while the application is in the background
  ICrmAssetsDownloader& Downloader = Inject<ICrmAssetsDownloader>();
  CrmActionLog& Actions = Inject<CrmActionLog>();

 private:
  using Listeners = std::map<std::pair<CrmDeliveryKind, CrmTargetKind>, Event<const std::shared_ptr<ICrmItem>&>>;

  bool IsConfigured() const { return _queue != nullptr; }
  void OnPush(const std::shared_ptr<api::crm::ICrm>& crm);
  void OnUserChanged();
  void Restore();
  void Create(std::shared_ptr<api::crm::ICrm> crm, std::optional<DateTime> firstShown, bool topPriority,
              bool areActionsLogged);
  void Call(const Listeners& listeners, const std::shared_ptr<CrmItem>& item);
  // Removes the banner or tile that the order names.
  void Obey(const api::crm::ICrm& order);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  account::IUserService& _user = Inject<account::IUserService>();
  CrmCache& _cache = Inject<CrmCache>();

  // Null until the service is configured.
  std::shared_ptr<CrmQueue> _queue;
  std::shared_ptr<CrmBoard> _banners;
  std::shared_ptr<CrmBoard> _tiles;

  Listeners _listeners;
  Listeners _removingListeners;
  TimeSpan _longestWait = TimeSpan(300 * TimeSpan::kTicksPerSecond);
  int _nextNumber = 0;
  bool _isEnabled = false;
};

}  // namespace qs::crm
