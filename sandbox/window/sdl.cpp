/*
 * Passes each kind of handle to the library function that frees it, here where the SDL headers are
 * included, so that sdl.h needs none of them.
 */
#include "sandbox/window/sdl.h"

#include <SDL.h>
#include <SDL_ttf.h>

namespace qs::sandbox {

void SdlRelease::operator()(SDL_Renderer* renderer) const { SDL_DestroyRenderer(renderer); }
void SdlRelease::operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
void SdlRelease::operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }
void SdlRelease::operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
void SdlRelease::operator()(_TTF_Font* font) const { TTF_CloseFont(font); }

}  // namespace qs::sandbox
