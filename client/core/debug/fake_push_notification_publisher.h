#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>

#include "api/runtime/reader.h"
#include "client/core/network/data_router.h"
#include "engine/scene/routine.h"

namespace qs::debug {

// Publishes JSON text as a push message, which the features handle as if the backend had sent it:
//
//   FakePushNotificationPublisher::SendFakeDataFromJsonFile<PiggyBankReset, IPiggyBankReset>(_dataRouter, path);
//
// The first type is the record to parse; the subscribers of the second type receive it. If the record is not of the
// second type, nothing is published.
class FakePushNotificationPublisher {
 public:
  // Publishes during the call, or in a later frame if the path contains "://". An unreadable file is logged.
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
