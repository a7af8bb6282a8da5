/*
 * Gives SDL handles a single owner that frees them by their type, with forward declarations in
 * place of the SDL headers.
 */
#pragma once

#include <memory>

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;
struct SDL_Window;
struct _TTF_Font;

namespace qs::sandbox {

struct SdlRelease {
  void operator()(SDL_Renderer* renderer) const;
  void operator()(SDL_Surface* surface) const;
  void operator()(SDL_Texture* texture) const;
  void operator()(SDL_Window* window) const;
  void operator()(_TTF_Font* font) const;
};
template <class T>
using SdlPointer = std::unique_ptr<T, SdlRelease>;

}  // namespace qs::sandbox
