#pragma once

#include <array>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/ordered_map.h"
#include "game/track/laying/city.h"
#include "game/track/laying/track_piece.h"
#include "game/track/laying/track_piece_controller.h"

namespace play {

class Light;
class Renderer;
class Track;

/// Lays the street ahead of the runner and takes it up behind him, leads from one part of a city to the next and
/// through portals into other cities, and knows where everything on the track is.
class TrackController : public Component {
 public:
  COMPONENT(TrackController)
  static TrackController* Instance();

  // ---- a run
  void Restart();                         // it begins, in the start city
  void ResetALLtrack();                   // no piece of any city is seen
  void DeactivateTrackPieces();           // all are taken up
  void LayTrackPieces(float characterZ);  // each frame
  void LayTransitionPieces(float characterZ);
  float LayJetpackPieces(float characterZ,
                         float flyLength);  // and the piece on which he lands; returns the way up to there
  void LayTransitionEndPeice();
  void LayTrackPiece(TrackPiece& piece);  // at the end of the track
  void CleanupTrackPieces(float characterZ);
  void LayEmptyPieces(float characterZ, float removeDistance);  // takes the obstacles up to there out of the way
  void ChangeBackgroundMusic(float characterZ);    // each frame: that of a new part, as the runner comes to it
  std::vector<Ref<TrackPiece>> activeTrackPieces;  // those that lie there, in their order

  bool isOutOfSight = false;  // behind the flash of a portal: what is laid then is complete at once

  std::vector<Ref<TrackPiece>> wantedPieces;  // laid next, each as soon as it is free, in place of a draw: for stories

  // ---- the introduction
  bool IsRunningOnTutorialTrack = false;
  float GetLastCheckPoint(float characterZ) const;
  std::optional<TrackCheckPoint> GetNextCheckPoint(float characterZ) const;

  // ---- places on the track
  float GetTrackX(int lane) const;                // as GetPosition takes it
  glm::vec3 GetPosition(float x, float z) const;  // in the world
  int NumberOfTracks() const;
  void SetCharacterPosition(float trackPieceZ);  // where he comes out of a portal

  // ---- what may be picked up or offered
  bool AllowFlypack() const;            // a jetpack, where the track ends now
  bool AllowFlypack1() const;           // one at once
  bool AllowFlypack2() const;           // super shoes at once
  bool AllowHeadStart() const;          // not where a portal or the way to another part lies ahead
  bool Has(TrackPieceType type) const;  // in the present part of the city
  float lastFlypackSpawnZ = 0;          // of the last jetpack on the track
  static constexpr std::array<float, 5> chestZ{3500, 11000, 25000, 48000, 110000};
  int nextChestIndex = 0;  // the chests before it have been laid

  // ---- cities (cities.cpp)
  void AddTrack(const std::string& city, Track& track);
  void RemoveTrack(const std::string& city, const Track& track);
  bool HasTrack(const std::string& city) const { return trackDict_.contains(city); }
  const Light* GetCurrentLight() const;
  City* GetCurrentCity() const;  // null when there is none, as that of all others here
  SubScene* GetCurrentSubScene() const;
  City* GetCity(int order) const;                      // one that is loaded
  City* GetCacheCity(int order) const;                 // one that has been loaded once
  int CurrentTaskSetChange(int taskSet) const;         // the number of the city that opens at exactly this level, or -1
  City* GetCityWithLockedTaskSet(int taskSet) const;   // that city
  City* NextTaskSetWithUnlockCity(int taskSet) const;  // the next one to open, else the last of all
  City* LastTaskSetWithUnlockCity(int taskSet) const;  // the last one that is open

  void EnterStartCity();     // of the world that is loaded, with its light and sky: for the menu
  void ReturnToStartCity();  // the same after a run
  float ChangeToNextCity();  // through the portal that was taken; returns where the new city begins
  float ChangeCity(Track& track);
  void SetSkyBg(float rate);   // the sky of the current city
  int nextTrackOrder = 0;      // where the portal leads
  int forceNextCityOrder = 0;  // portals lead only there; 0: anywhere
  int taskSet = 0;             // the player's level at the start of the run

  void Created() override;
  void Step() override;

 private:
  enum class Laying { Normal, Jetpack, Transition };
  void LayTracksUpTo(float characterZ, float trackAheadDistance, Laying laying);
  TrackPiece* ChoosePiece(Laying laying, int& index);
  void LayOneOf(TrackPieceType type);
  TrackPiece* DrawNormal();
  PieceWishes WhatMayCome() const;
  bool HasToPutChest() const;
  TrackPiece* DrawFree();
  TrackPiece* Farthest(const std::vector<Ref<TrackPiece>>& among) const;
  TrackPiece* NextOf(TrackPieceType type, int index, std::string_view mode);
  bool Lies(const TrackPiece& piece) const;
  void TakeUp(TrackPiece& piece);
  Routine LayTrackPieceAsync(Ref<TrackPiece> laid);
  void Begin(TrackPiece& piece);
  void ChangeSubscene(int left);
  bool IsChestWithin(float way) const;  // the next one, from the end of the track
  bool IsChestNear() const;

  // content_pass.cpp
  Routine PerformRecursiveRandomizer(Ref<TrackPiece> piece);
  static void Walk(TrackPiece& piece);

  // cities.cpp
  void SetStartCity();
  Track* TrackOf(int order) const;  // a loaded city's
  Track* TrackNamed(const std::string& city) const;
  Track* StartTrack() const;
  void Enter(Track& track);
  void RetakeChests();
  void BlendSky();

  OrderedMap<std::string, Asset<City>> cache_cityDict_;  // all that have ever been loaded
  OrderedMap<std::string, Ref<Track>> trackDict_;
  Ref<Track> currentTrack_;
  TrackPieceController trackPieces_{*this};
  float characterZ_ = 0;                                       // when it was last asked to lay track
  float trackPieceZ_ = 0;                                      // the end of the track
  float lastCityZ_ = 0, lastSubsceneZ_ = 0, lastPortalZ_ = 0;  // where they began
  bool firstTrackPiece_ = true;                                // the introduction may still come first
  bool willChangeMainMusic_ = false;
  std::vector<Ref<TrackPiece>> forDeactivation_;

  bool isLerpDistort_ = false;  // the sky of the new city comes up
  float startLerpDistance_ = 0;
  Ref<Renderer> curChangeCityRender_;  // the portal behind the runner
};

}  // namespace play
