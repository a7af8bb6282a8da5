/*
 * Checks the profile screen: the statistics, the badges of a season, and the settings. The
 * settings tests use SettingsRun, a journey that they create themselves, because they need several
 * runs of the client in one World or want to drive a run step by step. What one run leaves in the
 * World is what the next one starts with.
 */
#include "client/core/audio/audio_channel.h"
#include "client/core/audio/audio_manager.h"
#include "engine/input/virtual_keyboard.h"
#include "engine/ui/toggle.h"
#include "sandbox/backend/missions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class ProfileJourney : public Journey {};

TEST_F(ProfileJourney, CountsWhatANewPlayerDoes) {
  StartToLobby();
  // The round and the zarnel are counted before the profile opens, so the screen has to show them
  // at its first look.
  GetFeature<Missions>().CountRound(1, 100, 0);
  GetPlayer().Add("zarnel", 10);
  Tap("ProfileButton");
  WaitForWords("Guest 2001");
  EXPECT_EQ(_stage.TextOf("_currentSeasonStats", "SpinsText"), "1");
  EXPECT_EQ(_stage.TextOf("_allTimeStats", "ZarnelsText"), "350");
  EXPECT_EQ(_stage.TextOf("_allTimeStats", "JackpotWInsText"), "0");
}

TEST_F(ProfileJourney, ShowsTheBadgesOfEachSeason) {
  GetBackend().PlayAs("2002");
  StartToLobby();
  Tap("ProfileButton");
  WaitForWords("Ada");
  EXPECT_EQ(_stage.TextOf("_allTimeStats", "SpinsText"), "9512");
  Tap("Tabs/Achievements");
  Tap("Seasons/ProfileSeason/Badges/ProfileBadge[0]");
  WaitForWords("You won your first jackpot.");
  Tap("BadgeInfoProperties/NextButton");
  WaitForWords("Comet chaser");
  EXPECT_FALSE(CanTap("BadgeInfoProperties/NextButton"));  // the season has two badges
  Tap("BadgeInfoProperties/CloseButton");
  Tap("_exitButton");
  Tap("ProfileButton");
}

// One run of the client, which starts on the settings tab. The using declarations make the
// journey's helpers callable from a plain TEST.
class SettingsRun final : public Journey {
 public:
  explicit SettingsRun(const World& world) : Journey(world) {
    StartToLobby();
    Tap("ProfileButton");
    Tap("Tabs/Settings");
  }

  void ChangeName(const std::string& name) {
    Tap("_changeNameButton");
    _stage.Keyboard().SetText(name);
    _stage.Keyboard().Submit();
    // The first tap on this button opened the name for editing, and the second one follows the
    // input. The wait then ends when the player's record has the new name.
    Tap("_changeNameButton");
    _stage.WaitUntil([&] { return GetPlayer().Get("name") == name; });
  }
  // English becomes German, and back. Ends in the lobby, because a new language restarts the client.
  void ChooseOtherLanguage() {
    // Counted before the taps, so that a quick restart is not missed.
    const int restarts = _stage.Restarts();
    Tap("CurrentOptionButton");
    // The same index serves both directions, so it has to be the language that is not in use.
    Tap("LanguageOption[1]");
    _stage.WaitUntil([&] { return _stage.Restarts() > restarts; });
    ReachLobby();
  }
  void ExpectSettings() {
    WaitForWords("Dein Name");
    EXPECT_EQ(_stage.TextOf("SettingsView/_userName"), "Ada L.");
    EXPECT_FALSE(_stage.Find("_musicAudioToggle").Get<Toggle>()->IsOn());
    // Nobody touched this toggle. It shows that muting the music leaves the other sounds on.
    EXPECT_TRUE(_stage.Find("_sfxAudioToggle").Get<Toggle>()->IsOn());
    EXPECT_TRUE(_stage.Get<audio::IAudioManager>().GetChannel(audio::AudioChannelType::Music).IsMuted().Value());
  }

  using Journey::KillIn;
  using Journey::Tap;
  using Journey::WaitForWords;

 private:
  // A gtest fixture is abstract without a body. This one is never run by gtest, but created
  // directly.
  void TestBody() override {}
};

TEST(SettingsJourney, KeepsNameSoundsAndLanguage) {
  World world;
  {
    // The inner scope ends the killed run before the next one starts in the same World.
    SettingsRun run(world);
    run.ChangeName("Ada L.");
    run.Tap("_musicAudioToggle");
    run.ChooseOtherLanguage();
    run.KillIn(world);
  }
  SettingsRun(world).ExpectSettings();
}

TEST(SettingsJourney, ChangesTheLanguageAndBack) {
  World world;
  SettingsRun run(world);
  run.ChooseOtherLanguage();
  run.Tap("ProfileButton");
  run.Tap("Tabs/Settings");
  run.WaitForWords("Dein Name");
  run.ChooseOtherLanguage();
  run.Tap("ProfileButton");
  run.Tap("Tabs/Settings");
  run.WaitForWords("Your name");
}

}  // namespace
}  // namespace qs::sandbox
