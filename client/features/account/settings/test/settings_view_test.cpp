/*
 * Checks single views on a bare stage, without a client or a backend: which dividers appear
 * between links, what the build information shows, and how the drop-down orders its options and
 * reports a choice. The fixture provides the texts for as long as a test runs. The tests set a
 * view up through its public methods and then read its widgets, so no presenter takes part.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/account/settings/settings_view.h"
#include "client/features/account/settings/settings_view_configuration.h"
#include "engine/testing/stage.h"

namespace qs::account {
namespace {

using testing::ElementsAre;

class SettingsViewTest : public testing::Test {
 protected:
  // The facade is shared by the whole process, so the texts are set before a test opens a view and
  // cleared after it, or the next test would inherit them.
  SettingsViewTest() { utils::ApplicationFacade::Initialize({.LocalizationManager = localisation::MakeTexts({})}); }
  ~SettingsViewTest() override { utils::ApplicationFacade::Clear(); }

  Stage stage;
};

// A divider shows when the links on both its sides do: terms with accessibility need the second
// one. NoSaleData with accessibility need none, as no divider stands between those two.
TEST_F(SettingsViewTest, SeparatesTheLinksThatAreShown) {
  auto& settings = stage.Open<SettingsView>();
  // The size 21 is set on this label alone; finding it on a divider at the end shows that the
  // divider took it over.
  settings.PrivacySettingsButton->Owner().AddChild("Label").Add<Text>().FontSize = 21;
  const std::pair<SettingsViewConfiguration, std::vector<bool>> cases[] = {
      {{.IsTermsOfServiceUrlValid = true}, {false, false, false}},
      {{.IsTermsOfServiceUrlValid = true, .IsAccessibilityUrlValid = true}, {false, true, false}},
      {{.IsPrivatePolicyUrlValid = true, .IsTermsOfServiceUrlValid = true}, {true, false, false}},
      {{.IsNoSaleDataUrlValid = true, .IsAccessibilityUrlValid = true}, {false, false, false}},
      {{.IsNoSaleDataUrlValid = true, .IsResponsiblePlayUrlValid = true}, {false, false, true}}};
  for (const auto& [configuration, expected] : cases) {
    // The same view is used for all cases, so each one must also hide what the case before has
    // shown.
    settings.Configure(configuration, nullptr);
    std::vector<bool> shown;
    for (const auto& each : settings.LinkDividers) shown.push_back(each->Owner().IsActive());
    EXPECT_EQ(shown, expected);
  }
  EXPECT_EQ(settings.LinkDividers[2]->FontSize, 21);
}

TEST_F(SettingsViewTest, NamesTheBuildForDevelopers) {
  auto& info = stage.Open<SettingsAppInfoView>();
  // The branch is left empty on purpose of the checks below: its text is switched by the debug
  // flag and not by whether there is a value.
  SettingsViewConfiguration configuration{.TessalineNativeVersion = "1.2", .GameAccountId = "game 7"};
  info.UpdateAppVersion(configuration);
  EXPECT_FALSE(info.GitBranchText->Owner().IsActive() || info.PellacorInfoPanel->IsActive() ||
               info.GameAccountIdPanel->IsActive());
  configuration.IsDebugEnabled = true;
  info.UpdateAppVersion(configuration);
  EXPECT_TRUE(info.GitBranchText->Owner().IsActive() && info.PellacorInfoPanel->IsActive() &&
              info.GameAccountIdPanel->IsActive());
  EXPECT_EQ(info.TessalineNativeVersionText->GetText(), "Tessaline Native Version: 1.2");
  EXPECT_EQ(info.GameAccountIdText->GetText(), "Game account id: game 7");
}

TEST_F(SettingsViewTest, ListsTheSelectedOptionFirst) {
  auto& menu = stage.Open<DropDown>();
  std::vector<int> chosen;
  menu.OptionChangeOccured += [&](int index) { chosen.push_back(index); };
  menu.SetOptions({"old"});
  menu.SetOptions({"a", "b", "c"});
  // A selection made by code raises no event, which is why the list of choices at the end holds
  // just the player's one.
  menu.SelectOption(1);
  stage.Step();
  const auto listed = [&] {
    std::vector<std::string> texts;
    for (const auto* each : menu.OptionsContainer->Owner().GetAllInChildren<DropDownButton>(Search::All)) {
      texts.push_back(each->Caption->GetText());
    }
    return texts;
  };
  EXPECT_THAT(listed(), ElementsAre("b", "a", "c"));
  stage.Tap(menu.CurrentOptionButton);
  EXPECT_TRUE(menu.OptionsPanel->IsActive() && !menu.SelectedOptionPanel->IsActive());
  // The list reads b, a, c here, so this is "c". It moves to the front and the others keep their
  // present order, giving c, b, a and not c, a, b.
  stage.Tap(menu.OptionsContainer, "DropDownButton[2]/Button");
  EXPECT_FALSE(menu.OptionsPanel->IsActive() || !menu.SelectedOptionPanel->IsActive());
  EXPECT_THAT(listed(), ElementsAre("c", "b", "a"));

  stage.Tap(menu.CurrentOptionButton);
  // The first entry is now "c", the selected one: the list closes, but no event follows.
  stage.Tap(menu.OptionsContainer, "DropDownButton[0]/Button");
  EXPECT_FALSE(menu.OptionsPanel->IsActive());
  EXPECT_THAT(chosen, ElementsAre(2)) << "the selected one again is no change";
  EXPECT_EQ(menu.CurrentOptionText->GetText(), "c");
}

}  // namespace
}  // namespace qs::account
