#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "client/features/script_rendering/frames/testing/page_frame.h"

namespace qs::sandbox {

// What the sandbox's script game shows and sounds like, as render frames for the client. The game is 1680 units wide
// and 1050 high.
class ReelsPicture {
 public:
  static constexpr Rectangle kHomeButton{20, 116, 150, 72};

  // The page's message about the mask that cuts the reels. Send it before the first frame.
  static std::string AnnounceMask();
  // The id of a named element of the scene. 0 if there is none.
  static std::uint32_t FindElement(const std::string& name);

  std::string Title;
  std::int64_t Win = 0;
  bool AreRulesShown = false;
  // Otherwise a frame holds only what has changed.
  bool SendsWholeFrames = true;

  void Spin();
  // The reels stop one after the other, or as soon as possible. A symbol is a digit from 1 to 9.
  void Stop(const std::string& symbols, bool isFast);
  bool IsSpinning() const;

  // The message with the next frame, `seconds` after the last one.
  std::string NextFrame(float seconds);

 private:
  using PageFrame = script_rendering::PageFrame;
  using Element = std::variant<PageFrame::Sprite, PageFrame::Text>;

  // An endless strip of symbols that moves down.
  struct Reel {
    float Position = 0;  // of the strip: the number of the symbol in the middle row
    int End = 0;         // where it stops
    int Chosen = 0;      // the number of the symbol that the last round chose
    char Symbol = '7';
  };

  std::vector<Element> Draw() const;
  void DrawSymbols(std::size_t reel, std::vector<Element>& elements) const;
  void DrawRules(std::vector<Element>& elements) const;
  void AddChanges(const std::vector<Element>& elements, PageFrame& frame) const;
  void AddSounds(PageFrame& frame);

  std::array<Reel, 3> _reels;
  float _secondsShown = 0;
  std::int64_t _winHeard = 0;
  bool _isSpinHeard = false;
  std::uint32_t _soundsPlayed = 0;
  std::vector<Element> _shown;  // in the last frame, from back to front
};

}  // namespace qs::sandbox
