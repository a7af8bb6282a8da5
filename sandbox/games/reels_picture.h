#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "client/features/script_rendering/frames/testing/page_frame.h"
#include "sandbox/backend/reels.h"

namespace qs::sandbox {

// What the sandbox's script game shows and sounds like, as render frames for the client. The game is 1680 units wide
// and 1050 high, or the other way round if it is upright.
class ReelsPicture {
 public:
  // The page's message about the mask that cuts the reels. Send it before the first frame.
  static std::string AnnounceMask();
  // The id of a named element of the scene. 0 if there is none.
  static std::uint32_t FindElement(const std::string& name);
  static Vector2 SizeOf(bool isPortrait) { return isPortrait ? Vector2{1050, 1680} : Vector2{1680, 1050}; }
  static Rectangle HomeButton(bool isPortrait);

  std::string Title;
  bool IsPortrait = false;
  bool IsOnTablet = false;
  bool AreRulesShown = false;
  bool LacksCoins = false;  // for the next spin
  // Otherwise a frame holds only what has changed.
  bool SendsWholeFrames = true;

  void Spin();
  // The reels stop one after the other, or as soon as possible. Symbols and winners are those of a ReelsResult.
  void Stop(const std::string& symbols, bool isFast);
  bool IsSpinning() const;
  // Counts the win up and marks the symbols that won, until the next spin.
  void ShowWin(std::int64_t win, const std::string& winners);

  // The message with the next frame, `seconds` after the last one.
  std::string NextFrame(float seconds);

 private:
  using PageFrame = script_rendering::PageFrame;
  using Element = std::variant<PageFrame::Sprite, PageFrame::Text>;
  struct Layout;

  // A strip of symbols that moves down. It grows as it turns.
  struct Reel {
    std::string Strip;
    float Position = 1;  // the place of the middle row on the strip
    int End = 1;         // where it stops
  };

  static const Layout& LayoutOf(bool isPortrait);
  const Layout& GetLayout() const { return LayoutOf(IsPortrait); }
  Vector2 SymbolSize() const;
  std::vector<Element> Draw();
  void DrawSymbols(std::size_t reel, std::vector<Element>& elements);
  void DrawRules(std::vector<Element>& elements) const;
  void AddChanges(const std::vector<Element>& elements, PageFrame& frame) const;
  void AddSounds(PageFrame& frame);

  std::array<Reel, kReels> _reels;
  std::int64_t _win = 0;
  std::string _winners;
  float _secondsSinceWin = 0;
  std::int64_t _winHeard = 0;
  bool _isSpinHeard = false;
  std::uint32_t _soundsPlayed = 0;
  std::vector<Element> _shown;  // in the last frame, from back to front
};

}  // namespace qs::sandbox
