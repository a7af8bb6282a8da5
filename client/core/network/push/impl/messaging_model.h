/*
 * Declares the model that other code uses to open and close the push channel and to ask whether it
 * is ready. It holds the latest configuration and the state of the slow-connect alarm, while the
 * socket itself belongs to the injected service.
 */
#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "base/time.h"
#include "client/core/network/push/messaging_model.h"
#include "client/core/wiring/model.h"

namespace qs::app {
class IAlarm;
class IAlarmScheduler;
class IFeatureFlagsModel;
}  // namespace qs::app
namespace qs::errors {
class IErrorReporter;
}
namespace qs::kit {
class ITime;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::network::push {

class IVantorWebsocketService;

class MessagingModel final : public Model, public IMessagingModel {
 public:
  using Interfaces = TypeList<IMessagingModel, IMessagingService>;

  void Initialize() override;
  void Reset() override;

  void Connect() override;
  void Disconnect() override;
  bool IsConnectedAndSubscribed() const override { return _isConnectedAndSubscribed; }

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  void OnConnected() { SetConnected(true); }
  void OnDisconnected() { SetConnected(false); }
  void SetConnected(bool isConnected);

  // Reports to the monitoring if connecting takes too long. The service keeps trying.
  void WaitForConnection();
  void EndWaitForConnection();
  void CheckConnection();

  IDataRouterService& _dataRouterService = Inject<IDataRouterService>();
  IVantorWebsocketService& _websocketService = Inject<IVantorWebsocketService>();
  app::IFeatureFlagsModel& _featureFlagsModel = Inject<app::IFeatureFlagsModel>();
  app::IAlarmScheduler& _alarmScheduler = Inject<app::IAlarmScheduler>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  kit::ITime& _time = Inject<kit::ITime>();

  // Null until init data brings a configuration, and null again if later init data has none.
  std::shared_ptr<api::init::IWebSocketConfiguration> _connectionConfiguration;
  // Set while a slow-connect check is pending, otherwise null.
  std::shared_ptr<app::IAlarm> _waitForConnectionAlarm;
  DateTime _lastReconnectTime;
  int _thresholdDuration = 0;  // seconds until a slow connect is reported; 0: never
  // Taken from the experiments in the init data. It decides whether Reset closes the channel.
  bool _isMessagingManualHandlingEnabled = false;
  // One flag covers both conditions, because the socket client raises Connected after its channels
  // are subscribed.
  bool _isConnectedAndSubscribed = false;
};

}  // namespace qs::network::push
