#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <utility>

#include "api/init/records.h"
#include "base/container.h"
#include "client/core/network/data_router.h"

namespace qs::network {

// A container with the real data router, for tests of classes that listen to the backend's init data.
class InitDataFixture : public ::testing::Test {
 protected:
  InitDataFixture() { container->Bind<DataRouterService>().As<IDataRouterService>(); }

  void Publish(api::init::InitData data) {
    Router().Publish<api::init::IInitData>(std::make_shared<api::init::InitData>(std::move(data)));
  }
  void PublishExperiment(const char* name, const char* variant) {
    const auto test = std::make_shared<api::init::AbTest>(api::init::AbTest{.ExperimentName = name, .Value = variant});
    Publish({.AbTesting = {{test}}});
  }
  IDataRouterService& Router() { return container->Get<IDataRouterService>(); }

  const std::shared_ptr<Container> container = Make<Container>();
};

}  // namespace qs::network
