#include <gmock/gmock.h>

#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/testing/charms_stage.h"

namespace qs::charms {
namespace {

class CharmsModelsTest : public testing::Test, protected CharmsStage {};

TEST_F(CharmsModelsTest, ListTheCatalogue) {
  StartWithCharms();
  EXPECT_EQ(Charms().Charms().size(), 4u);
  EXPECT_EQ(Charm(3)->FragmentsAmount(), 12);
  Await(Charms().SetActiveCharm(1));
  EXPECT_EQ(Charms().ActiveCharm(), Charm(1));
  PushProgress(Charge(75, 150));
  EXPECT_EQ(Get<CharmSocketModel>().ChargeProgress(), 0.5f);
}

}  // namespace
}  // namespace qs::charms
