/*
 * Turns the command line into Options by means of a table, in which each row has a name, the value
 * it takes, its help and a function that stores the value. Read looks up each argument there,
 * calls that function, and finally refuses combinations that contradict each other. Usage prints
 * the same rows, so a new row is at once understood and listed. Wrong input ends in an
 * ArgumentException; its message has no full stop, because main adds one.
 */
#include "sandbox/options.h"

#include <algorithm>
#include <charconv>
#include <initializer_list>
#include <string_view>
#include <utility>

#include "base/exception.h"
#include "base/text.h"
#include "sandbox/phone/phone_notifications.h"

namespace qs::sandbox {
namespace {

using Value = const std::string&;

constexpr long kShortestSide = 100;
constexpr long kLongestSide = 8192;

// Accepts digits only, from the first character to the last. An empty text, "12x", "+5", " 5" and
// "-1" are refused, and so is a number too large for a long; 0 passes.
long Count(Value text) {
  long count = 0;
  const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), count);
  if (failure != std::errc() || end != text.data() + text.size() || count < 0) {
    throw ArgumentException("\"" + text + "\" is no count");
  }
  return count;
}

void SetSize(Options& to, Value text) {
  const std::vector<std::string> sides = Split(text, 'x');
  if (sides.size() != 2) throw ArgumentException("\"" + text + "\" is no size such as 1280x720");
  const long width = Count(sides[0]), height = Count(sides[1]);
  // Testing the shorter side against the minimum and the longer one against the maximum covers
  // both: 1280x50 fails by its 50, 9000x720 by its 9000. It also makes sure that the casts below
  // lose nothing.
  if (std::min(width, height) < kShortestSide || std::max(width, height) > kLongestSide) {
    throw ArgumentException("Each side of the window must have " + std::to_string(kShortestSide) + " to " +
                            std::to_string(kLongestSide) + " pixels");
  }
  to.Width = static_cast<int>(width);
  to.Height = static_cast<int>(height);
}

// Turns an unknown name into an error, so a typing mistake does not start a run without the fault.
Fault FaultNamed(Value name) {
  if (const auto fault = FindFault(name)) return *fault;
  throw ArgumentException("There is no fault \"" + name + "\"");
}

// Finds what a word stands for.
template <class T>
T OneOf(std::initializer_list<std::pair<std::string_view, T>> meanings, Value word) {
  // Gathers the words passed on the way, so that a failed search can list them all: "--ads no"
  // reports that "no" is none of: watch leave fail none capped silent.
  std::string words;
  for (const auto& [each, meaning] : meanings) {
    if (each == word) return meaning;
    (words += ' ') += each;
  }
  throw ArgumentException('"' + word + "\" is none of:" + words);
}

void SetNewPlayer(Options& to, Value word) {
  using enum NewPlayerMeets;
  // The first word of each pair is what the user types. A new meaning needs only a pair here, and
  // the error message then names it too.
  to.NewPlayer = OneOf<NewPlayerMeets>({{"first-time", FirstTimeExperience}, {"older", OlderTutorials}}, word);
}

void SetPayments(Options& to, Value word) {
  using enum PlayStore::Outcome;
  // The enumerators are brought in within each function, not for the whole file, because Cancel
  // and Fail occur in more than one of these enums and would clash.
  to.Payments = OneOf<PlayStore::Outcome>({{"buy", Buy},
                                           {"cancel", Cancel},
                                           {"pending", Pending},
                                           {"fail", Fail},
                                           {"late", Late},
                                           {"twice", Twice},
                                           {"corrected", Corrected}},
                                          word);
}

void SetSignIns(Options& to, Value word) {
  using enum SocialSignIn::Outcome;
  to.SignIns = OneOf<SocialSignIn::Outcome>({{"sign-in", SignIn}, {"cancel", Cancel}, {"fail", Fail}}, word);
}

void SetAds(Options& to, Value word) {
  using enum AdNetwork::Outcome;
  to.Ads = OneOf<AdNetwork::Outcome>(
      {{"watch", Watch}, {"leave", Leave}, {"fail", Fail}, {"none", None}, {"capped", Capped}, {"silent", Silent}},
      word);
}

// Most links have only a target.
void SetLink(Options& to, Value text) {
  // "shop" becomes "deep_link_value=shop", while "a=1&b=2" is kept, because an equals sign shows
  // that the text already has names.
  to.Link = text.find('=') == std::string::npos ? "deep_link_value=" + text : text;
}

// ./play --help reads these rows from this file.
constexpr struct Option {
  // Has to match the argument exactly, including the dashes.
  std::string_view Name;
  // Empty for a switch. Otherwise the option consumes the next argument, and this word stands for
  // it in the help and in the message about a missing value.
  std::string_view Takes;
  std::string_view Meaning;
  // A plain function pointer, so the lambdas in the table cannot capture anything; all they need
  // comes through the parameters. A switch gets its own name as the value and ignores it.
  void (*Set)(Options&, Value);
} kOptions[] = {
    {"--headless", "", "open no window and no sound device", [](Options& to, Value) { to.IsHeadless = true; }},
    {"--portrait", "", "hold the screen upright", [](Options& to, Value) { to.IsPortrait = true; }},
    {"--size", "WxH", "such as 1280x720, for the window and for pictures", SetSize},
    {"--frames", "N", "end after N frames", [](Options& to, Value text) { to.Frames = Count(text); }},
    {"--until-lobby", "", "end once the lobby is open", [](Options& to, Value) { to.EndsAtLobby = true; }},
    {"--expect-lobby", "", "fail unless it ends in the lobby", [](Options& to, Value) { to.ExpectsLobby = true; }},
    {"--game", "ID", "open this game from the lobby", [](Options& to, Value id) { to.GameId = Count(id); }},
    {"--tap", "PART", "tap this part of a notice, the lobby or a game, as in --tap BuyButtonSale; can be repeated",
     [](Options& to, Value part) { to.Taps.push_back(part); }},
    {"--link", "TARGET",
     "open the client by a link to shop, missions, game_6 or another target, or by one such as a=1&b=2", SetLink},
    {"--daily-spin", "", "let the daily wheel be due also with --game and --tap",
     [](Options& to, Value) { to.WantsDailySpin = true; }},
    {"--tutorials", "", "explain the features as to a new player",
     [](Options& to, Value) { to.WantsTutorials = true; }},
    {"--new-player", "MEETS",
     "lead a new player by the first-time experience (first-time) or the older tutorials (older)", SetNewPlayer},
    {"--coins", "N",
     "start with so many coins, such as 500, which pay no spin, and nothing to collect but from the daily wheel",
     [](Options& to, Value text) { to.Coins = Count(text); }},
    {"--card-season", "SECONDS", "end the season of the cards so soon",
     [](Options& to, Value text) { to.CardSeasonSeconds = Count(text); }},
    {"--overdrive", "SECONDS", "let the player start the cards' event, which lasts so long",
     [](Options& to, Value text) { to.OverdriveSeconds = Count(text); }},
    {"--strikes", "SECONDS", "end the strikes so soon, and give the player the orbs of the week",
     [](Options& to, Value text) { to.StrikesSeconds = Count(text); }},
    {"--season", "SECONDS", "end the season so soon", [](Options& to, Value text) { to.SeasonSeconds = Count(text); }},
    {"--new-season", "", "let the season have just begun", [](Options& to, Value) { to.IsSeasonNew = true; }},
    {"--walk", "", "play, buy and visit the large screens by itself, and check each step",
     [](Options& to, Value) { to.Walks = true; }},
    {"--rounds", "N", "measure memory and frames in N rounds of lobby, games, shop and large screens",
     [](Options& to, Value text) { to.Rounds = Count(text); }},
    {"--spree", "N", "buy and spin by itself for N rounds", [](Options& to, Value text) { to.Spree = Count(text); }},
    {"--speed", "N", "let the time pass up to N times as fast",
     [](Options& to, Value text) { to.Speed = std::max(1L, Count(text)); }},
    {"--screenshot", "FILE", "write the last frame as a PNG; with --walk, one for each step into this folder",
     [](Options& to, Value file) { to.Screenshot = file; }},
    {"--fresh", "", "start as a new installation, and keep nothing", [](Options& to, Value) { to.IsFresh = true; }},
    {"--verbose", "", "print the whole log, not only its errors", [](Options& to, Value) { to.IsVerbose = true; }},
    {"--payments", "END",
     "end each payment with buy, cancel, pending or fail, without asking; or pay, and let the store report it late,"
     " twice or corrected, which is after a failure",
     SetPayments},
    {"--redeem", "PRODUCT", "let the player have redeemed a code for this product, such as com.quellstar.gems.50",
     [](Options& to, Value product) { to.Redeemed.push_back(product); }},
    {"--sign-in", "END", "end each sign-in to Google or Facebook with sign-in, cancel or fail, without asking",
     SetSignIns},
    {"--notification", "NAME=X",
     "open the client by a notification, such as redirect=shop or openUrl=https://news.test",
     [](Options& to, Value text) { to.TappedPush = PhoneNotifications::ReadAction(text); }},
    {"--ads", "END", "end each ad with watch, leave or fail, without asking; or none, capped or silent: show no ads",
     SetAds},
    {"--content", "FOLDER", "what came with the application", [](Options& to, Value folder) { to.Content = folder; }},
    {"--backend-only", "", "serve at the address in config.json", [](Options& to, Value) { to.HasClient = false; }},
    {"--client-only", "", "ask the address in config.json", [](Options& to, Value) { to.HasBackend = false; }},
    {"--push", "FILE", "send the player this event", [](Options& to, Value file) { to.Pushes.push_back(file); }},
    {"--latency", "MS", "answer so much later", [](Options& to, Value text) { to.LatencyMilliseconds = Count(text); }},
    {"--fault", "NAME", "let the first start go wrong", [](Options& to, Value name) { to.Fault = FaultNamed(name); }},
    {"--language", "CODE", "the player's language: en or de", [](Options& to, Value code) { to.Language = code; }},
    {"--skin", "THEME", "such as loadingscreen_winter, which shows from the second start on",
     [](Options& to, Value code) { to.Skins.push_back(code); }},
    {"--flag", "NAME", "such as engagement_flow, which leads a player without coins to those that wait for him",
     [](Options& to, Value name) { to.Flags.push_back(name); }},
    {"--experiment", "NAME=X", "such as social_login_landing=display_all, which offers to sign in at each start",
     [](Options& to, Value text) {
       // There must be exactly one equals sign: "a" splits into one piece and "a=b=c" into three,
       // and both are refused. The text is stored whole.
       if (Split(text, '=').size() != 2) throw ArgumentException('"' + text + "\" is not a name, =, and a variant");
       to.Experiments.push_back(text);
     }},
    {"--notice", "NAME", "ask at the start: terms, age_gate or age_assurance; can be repeated",
     [](Options& to, Value name) { to.Notices.push_back(name); }},
    {"--cloud-storage", "", "download bundles from cloud storage",
     [](Options& to, Value) { to.BundleSource = "google_cloud_storage"; }},
    {"--help", "", "print this", [](Options& to, Value) { to.WantsHelp = true; }},
};

// Pads the left column to 22 characters, so "--size WxH" is followed by 12 blanks. A longer text
// would be cut to 22; the longest options, such as "--notification NAME=X" with 21, just leave one
// blank.
std::string Row(std::string left, std::string_view right) {
  left.resize(22, ' ');
  return "  " + left + std::string(right) + '\n';
}

}  // namespace

Options Options::Read(std::span<const std::string> arguments) {
  Options options;
  for (auto each = arguments.begin(); each != arguments.end(); ++each) {
    // The whole argument is compared, so a value has to be an argument of its own: "--size
    // 1280x720" works, "--size=1280x720" is unknown.
    const Option* option = std::ranges::find(kOptions, *each, &Option::Name);
    if (option == std::end(kOptions)) throw ArgumentException("There is no option " + *each);
    // The order matters: only an option that takes something moves on to the next argument, and
    // the test for the end comes before that argument is read. The value is taken as it is, even
    // if it looks like an option.
    if (!option->Takes.empty() && ++each == arguments.end()) {
      throw ArgumentException(std::string(option->Name) + " needs its " + std::string(option->Takes));
    }
    // Options are applied from left to right. If one is repeated, the last value counts, except
    // for those that collect their values, such as --tap and --push.
    option->Set(options, *each);
  }
  // Gathers the settings that only have an effect on a backend of the sandbox's own. A new option
  // of this sort belongs here too, or --client-only would accept it and silently do nothing with
  // it. A latency of 0 counts as not given.
  const bool tellsBackend =
      options.Fault != Fault::None || !options.Pushes.empty() || options.LatencyMilliseconds > 0 ||
      !options.Language.empty() || !options.BundleSource.empty() || !options.Skins.empty() ||
      !options.Experiments.empty() || !options.Flags.empty() || !options.Notices.empty() || options.WantsTutorials ||
      options.Coins || options.CardSeasonSeconds || options.OverdriveSeconds || options.StrikesSeconds ||
      options.SeasonSeconds || options.IsSeasonNew || options.NewPlayer != NewPlayerMeets::Nothing;
  // Also refuses --client-only together with --backend-only, which would leave nothing to run. The
  // check waits until all arguments are read, so their order does not matter.
  if (!options.HasBackend && (tellsBackend || !options.HasClient)) {
    throw ArgumentException("With --client-only there is no backend to be told anything");
  }
  // Checked apart from the settings above, because --walk tells the backend nothing but reads the
  // player's balance from it.
  if (!options.HasBackend && options.Walks) {
    throw ArgumentException("--walk compares the coins with the backend's, so it needs one of its own");
  }
  return options;
}

std::string Options::Usage() {
  std::string text = "Starts the client, and a backend for it. It fails when the log holds an error.\n\n";
  // The name and its placeholder share the left column. A switch has an empty placeholder, and the
  // blank after its name vanishes in the padding.
  for (const Option& each : kOptions) text += Row(std::string(each.Name) + ' ' + std::string(each.Takes), each.Meaning);
  text += "\nFaults:\n";
  // Lists the names that --fault takes, in the same two columns as the options.
  for (const NamedFault& each : AllFaults()) text += Row(std::string(each.Name), each.Meaning);
  return text;
}

}  // namespace qs::sandbox
