/*
 * Runs the provider through one long scenario in which the steps build on the state left before
 * them: the link waiting at the start, storing, consuming, and a link held back by a restart.
 * Calls to Clear separate the parts, and the counter received proves when listeners are told.
 */
#include <gtest/gtest.h>

#include "api/init/records.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/network/data_router.h"
#include "client/features/marketing/deep_link_info.h"
#include "client/features/marketing/links/impl/deep_link_provider.h"
#include "client/features/marketing/tracking/testing/fake_attribution_service.h"

namespace qs::marketing {
namespace {

using Link = IDeepLinkProvider::Parameters;

TEST(DeepLinkProvider, KeepsLinksUntilTheirFeaturesTakeThem) {
  Container container;
  container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
  container.Bind<app::FakeRestartManager>().As<app::IRestartNotifier>();
  const auto attribution = Make<FakeAttributionService>();
  // Set before the provider is created, because its constructor reads the last link and adds it.
  attribution->Last = DeepLinkInfo{{{"feature", "first"}}};
  container.Instance(attribution).As<IAttributionService>();
  const auto links = container.Create<DeepLinkProvider>();
  EXPECT_EQ(links->GetDeepLink("first").size(), 1u);
  links->Clear();
  links->Initialize();
  int received = 0;
  links->DeepLinkReceived += [&] { ++received; };
  EXPECT_EQ(links->GetDeepLink(), Link());

  // The first two links merge: b goes from 2 to 3 while a and c stay. The two for the store
  // replace each other, so "old" is gone.
  links->AddDeepLink({{"a", "1"}, {"b", "2"}});
  links->AddDeepLink({{"b", "3"}, {"c", "4"}});
  links->AddDeepLink({{"feature", "store"}, {"old", "1"}});
  links->AddDeepLink({{"feature", "store"}, {"b", "5"}});
  EXPECT_EQ(received, 4);
  EXPECT_EQ(links->GetDeepLink(), (Link{{"a", "1"}, {"b", "3"}, {"c", "4"}}));
  EXPECT_EQ(links->GetDeepLink("store"), (Link{{"feature", "store"}, {"b", "5"}}));
  EXPECT_EQ(links->GetDeepLink("other"), Link());

  links->ConsumeKeys({"b", "unknown"});
  EXPECT_EQ(links->GetDeepLink(), (Link{{"a", "1"}, {"c", "4"}}));
  links->ConsumeFeature("store");
  EXPECT_EQ(links->GetDeepLink("store"), Link());
  // Empties the generic entry instead of removing it; otherwise the next line would throw.
  links->ConsumeFeature("generic");
  EXPECT_EQ(links->GetDeepLink(), Link());

  container.Get<network::IDataRouterService>().Publish<DeepLinkInfo>(
      std::make_shared<DeepLinkInfo>(DeepLinkInfo{{{"feature", "store"}}}));
  EXPECT_EQ(links->GetDeepLink("store").size(), 1u);
  links->Clear();
  EXPECT_EQ(links->GetDeepLink("store"), Link());
  EXPECT_EQ(received, 5);
  attribution->DeepLinkReceived({{{"feature", "store"}}});
  EXPECT_EQ(links->GetDeepLink("store").size(), 1u);
  links->Clear();

  // Six links were announced so far. The one after the restart is put aside without notice, and
  // the init data announces it as the seventh.
  container.Get<app::IRestartNotifier>().RestartOccured();
  links->AddDeepLink({{"feature", "store"}});
  EXPECT_EQ(received, 6) << "the former run would take it";
  container.Get<network::IDataRouterService>().Publish<api::init::IInitData>(
      std::make_shared<const api::init::InitData>());
  EXPECT_EQ(links->GetDeepLink("store").size(), 1u);
  EXPECT_EQ(received, 7);
}

}  // namespace
}  // namespace qs::marketing
