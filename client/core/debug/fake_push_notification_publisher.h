#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>

#include "api/runtime/reader.h"
#include "client/core/network/data_router.h"
#include "engine/scene/routine.h"

namespace qs::debug {

// Publishes a push message out of a JSON text, so that the features take it for one of the backend:
//
//   FakePushNotificationPublisher::SendFakeDataFromJsonFile<PiggyBankReset, IPiggyBankReset>(_dataRouter, path);
//
// The first type is the record that the text holds, the second the type whose subscribers are told. A record that is
// none of that type is published to nobody.
class FakePushNotificationPublisher {
 public:
  // Within the call, or on a later frame for a path with "://". The log tells of a file that cannot be read.
  template <class TDeserialize, class TPublish>
  static RoutineHandle SendFakeDataFromJsonFile(network::IDataRouterService& dataRouter, std::string path) {
    return Start(PublishFakeFayeFromStreamingAssetsFile<TDeserialize, TPublish>(dataRouter, std::move(path)));
  }

  template <class TDeserialize, class TPublish>
  static Routine PublishFakeFayeFromStreamingAssetsFile(network::IDataRouterService& dataRouter, std::string path) {
    return Read(std::move(path), [&dataRouter](const std::string& text) {
      PublishFakeFayeWithRawData<TDeserialize, TPublish>(dataRouter, text);
    });
  }

  template <class TDeserialize, class TPublish>
  static void PublishFakeFayeWithRawData(network::IDataRouterService& dataRouter, const std::string& text) {
    dataRouter.TryPublish<TPublish>(api::Read<TDeserialize>(text));
  }

 private:
  static RoutineHandle Start(Routine routine);
  static Routine Read(std::string path, std::function<void(const std::string&)> publish);
};

}  // namespace qs::debug
