#pragma once

#include <string>

#include "base/json.h"

namespace qs::network::push {

// What the client asks of the push server, which answers under the request's id.
struct ControlRequest {
  std::string TypeName;
  std::string EventName;
  Json Data;  // none: the request has no such member

  static ControlRequest Handshake() { return {"WebsocketControlRequest", "#handshake", nullptr}; }
  static ControlRequest Subscribe(const std::string& channel) {
    return {"SubscribeChannelControlRequest", "#subscribe", JsonObject{{"channel", channel}}};
  }
  static ControlRequest Unsubscribe(const std::string& channel) {
    return {"UnSubscribeChannelControlRequest", "#unsubscribe", channel};
  }

  std::string ToText(int id) const {
    JsonObject frame{{"cid", id}, {"event", EventName}};
    if (!Data.IsNull()) frame["data"] = Data;
    return Json(std::move(frame)).ToString();
  }
};

}  // namespace qs::network::push
