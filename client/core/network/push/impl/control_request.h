#pragma once

#include <string>

#include "base/json.h"

namespace qs::network::push {

// A request to the push server. The response carries the request's id.
struct ControlRequest {
  std::string TypeName;
  std::string EventName;
  Json Data;  // null: the member is left out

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
