/*
 * Checks the amount and the number of pictures that the reward view shows for charm fragments.
 * Show sends the rewards through the view model factory into the view and returns both values as a
 * pair.
 */
#include "client/features/charms/assets/charm_fragment_builder.h"
#include "client/features/charms/testing/charms_fixture.h"
#include "client/features/charms/ui/charm_fragment_reward_view.h"
#include "client/features/charms/uncollected_rewards_view_model.h"
#include "client/features/rewards/testing/make_rewards.h"

namespace qs::charms {
namespace {

using rewards::samples::Currency;

class CharmFragmentRewardTest : public CharmsFixture {
 protected:
  CharmFragmentRewardTest() {
    // The names match Ember's rarity and category. Gale is common too, but its category is air, so
    // no badge fits it.
    const auto builder = GrowData<CharmFragmentBuilder>();
    (*builder->FragmentContainerProvider->Assets.begin())->Name = "common";
    (*builder->BadgeAssetProvider->Assets.begin())->Name = "fire";
    Bundles->Bundles["charms_main"]["CharmFragmentBuilder"] = builder;
  }

  // Shows the rewards as a popup does. Returns the amount and the number of pictures.
  std::pair<std::string, std::size_t> Show(const std::vector<std::shared_ptr<rewards::IReward>>& rewards) {
    auto& view = Open<CharmFragmentRewardView>();
    const auto model = Get<IUncollectedRewardsViewModelFactory>().CreateViewModel(rewards);
    view.ConfigureWithTotalAmount(rewards, model, nullptr);
    return {view.Amount->GetText(), view.Owner().GetAllInChildren<CharmFragmentContainer>().size()};
  }
};

TEST_F(CharmFragmentRewardTest, ShowTheFragmentsPicture) {
  StartWithCharms();
  using Shown = std::pair<std::string, std::size_t>;
  // Two rewards of one type, 3 and 4, must appear as a total of 7 with a single picture.
  const auto fragments = [](const char* type) { return std::vector{Currency(type, 3), Currency(type, 4)}; };
  EXPECT_EQ(Show(fragments("ember_fragment")), Shown("7", 1));
  EXPECT_EQ(Show(fragments("gale_fragment")), Shown("7", 0)) << "the art lacks its type";
  // No charm has this currency as its source, so only the amount is left.
  EXPECT_EQ(Show(fragments("unknown_fragment")), Shown("7", 0));
  EXPECT_EQ(Show({rewards::samples::Coins(5)}), Shown("5", 0));

  // From here on even Ember's art is missing, and the amount must still appear.
  Bundles->Loaded.clear();
  EXPECT_EQ(Show(fragments("ember_fragment")), Shown("7", 0));

  auto& view = Open<CharmFragmentRewardView>();
  view.Configure(Currency("ember_fragment", 3), nullptr);
  EXPECT_EQ(view.Amount->GetText(), "3") << "some popups have no view model";
}

}  // namespace
}  // namespace qs::charms
