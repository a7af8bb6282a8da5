#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <string>

#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/delivery/testing/delivery_stage.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "engine/assets/text_asset.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::assets {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class DeliveryTest : public testing::Test {
 protected:
  void StartWithInitData() {
    stage.Start();
    stage.PublishInitData();
  }
  std::string TextAt(const std::string& location) {
    const auto text = stage.Service().LoadAsset<TextAsset>(location);
    return text ? text->Text() : "none";
  }
  std::vector<std::string> Events() const {
    std::vector<std::string> lines;
    for (const auto& each : stage.Monitoring->Events) lines.push_back(each.Name + ' ' + Json(each.Payload).ToString());
    return lines;
  }

  DeliveryStage stage;
};

}  // namespace qs::assets
