#pragma once

#include <map>

#include "platform/named_enum.h"

// The kinds of things that the engine knows. Numbers of many stand in level files, so none ever changes, and a gap
// stays a gap. Mind that the empty member is 0 in some and -1 in others.
namespace engine {

using platform::IsMember;
using platform::NameOf;

// What a piece is. NoPlace leaves a cell empty at the start; a filler is a further cell that a larger piece covers.
NAMED_ENUM(M3ElementKind, None = 0, NoPlace = 1, Marble = 2, Souvenir = 5, IceBomb = 9, HoneyKite = 10, Trash = 15,
           Box = 20, Granite = 22, Ground = 23, Bush = 25, ImmortalBush = 26, Fireworks = 28, IceCube = 31,
           GoldGround = 32, HoneyPot = 33, Heart = 34, HeartPair = 35, Cupcake = 36, BoxWithBolts = 37, Mold = 38,
           EvoBombRandom = 50, EvoBomb2 = 51, EvoBomb3 = 52, EvoBomb4 = 53, Spring = 60, Kite = 70, Lightning = 71,
           TetrisS = 101, TetrisT = 102, TetrisSquare = 103, TetrisG = 104, TetrisLine = 105, MatchRound = 106,
           MatchAroundWhole = 107, MatchAroundWholeFiller = 108, RollWallpaper = 109, Clue = 110, ClueBlocker = 111,
           Pinata = 112, Shell = 113, KeysBunch = 114, Rocket = 115, Jar = 116, BonusMatchAround = 117,
           BonusMatchAroundFiller = 118, Cake = 119, JewelryBox = 120);

// Random is still to be chosen.
NAMED_ENUM(M3Color, None = 0, Random = 1, Marble1 = 2, Marble2 = 3, Marble3 = 4, Marble4 = 5, Marble5 = 6, Marble6 = 7,
           Marble7 = 8, Marble8 = 9, Marble9 = 10, Marble10 = 11, Coin = 12, Chameleon = 20, ChameleonFromDestroy = 21,
           ChameleonToDestroy = 22, Dummy = 1000);

NAMED_ENUM(M3IcedElement, None = 0, Marble = 1, EvoBomb = 2);

// What a spawner makes. The number at the end of a name is the lives of the piece, the colour of a marble or the size
// of a bomb.
NAMED_ENUM(M3SpawnKind, None = -1, Empty = 0, Marble1 = 1, Marble2 = 2, Marble3 = 3, Marble4 = 4, Marble5 = 5,
           Marble6 = 6, Marble7 = 7, Marble8 = 8, Marble9 = 9, Marble10 = 10, Coin = 11, Chameleon = 12,
           MarbleRandom = 13, Trash1 = 20, Trash2 = 21, Trash3 = 22, Souvenir = 40, GlassSouvenir1 = 41,
           GlassSouvenir2 = 42, GlassSouvenir3 = 43, Box1 = 50, Box2 = 51, Box3 = 52, Granite1 = 55, Granite2 = 56,
           Granite3 = 57, Fireworks1 = 60, Fireworks2 = 61, Fireworks3 = 62, Ice1 = 70, Ice2 = 71, Ice3 = 72, Ice4 = 73,
           Ice5 = 74, HoneyPot1 = 75, HoneyPot2 = 76, HoneyPot3 = 77, EvoBomb2 = 80, EvoBomb3 = 81, EvoBomb4 = 82,
           Spring = 85, Kite = 86, Lightning = 87, Crown = 90, Shell1 = 91, Shell2 = 92, KeysBunch1 = 93,
           KeysBunch2 = 94, KeysBunch3 = 95, Rocket = 96, Cake1 = 97, Cake2 = 98, Cake3 = 99, Cake4 = 100,
           JewelryBox1 = 101, JewelryBox2 = 102);

// What a tier asks for.
NAMED_ENUM(M3TaskKind, None = -1, FooDummy = 0, MarbleOne = 1, MarbleTwo = 2, MarbleThree = 3, Snow = 4, Souvenir = 5,
           Gold = 6, Honey = 7, Topaz = 8, Hearts = 9, Cupcake = 10, Trash = 11, TetrisS = 20, TetrisT = 21,
           TetrisSquare = 22, TetrisG = 23, TetrisLine = 24, EvoBomb2 = 30, EvoBomb3 = 31, EvoBomb4 = 32, Mold = 33,
           Box = 34, Fireworks = 35, Bush = 36, Granite = 37, Ground = 38, Ice = 39, PseudoMarble = 40, Crown = 41,
           Vine = 42, Kite = 50, Spring = 51, Lightning = 52, BoxWithBolts = 60, MatchRound = 61, MatchAroundWhole = 63,
           RollWallpaper = 64, ClueBlocker = 65, Pinata = 66, Coin = 70, Shell = 71, KeysBunch = 72, Rocket = 73,
           Jar = 74, BonusMatchAround = 75, Cake = 76, JewelryBox = 77);

// What is counted on the board for the quests outside the level.
NAMED_ENUM(QuestKind, None = -1, Marble = 0, Box = 1, Souvenir = 2, Gold = 3, Honey = 4, BonusBlow = 5, Kite = 6,
           Bush = 7, SuperBonus = 8, Blocker = 9, Snow = 10, Coins = 11, EvoBomb2 = 12, EvoBomb3 = 13, EvoBomb4 = 14,
           Granite = 15, Ground = 16, Ice = 17, Spring = 18, Lightning = 19, Trash = 20, Shell = 21, KeyBunch = 22,
           Rocket = 23, Cake = 25, JewelryBox = 26);

// The picture that flies from the board, in most cases to the goal panel.
NAMED_ENUM(FlyingObjectKind, None = -1, MarbleOne = 0, MarbleTwo = 1, MarbleThree = 2, Snow = 3, Souvenir = 4, Coin = 5,
           Turn = 7, Gold = 8, Honey = 9, Topaz = 10, Checkmark = 11, Heart = 12, Cupcake = 13, Mold = 14, TetrisS = 20,
           TetrisT = 21, TetrisSquare = 22, TetrisG = 23, TetrisLine = 24, Box = 30, Fireworks = 31, EvoBomb2 = 32,
           EvoBomb3 = 33, EvoBomb4 = 34, Ground = 35, Granite = 36, Ice = 37, Bush = 38, Crown = 39, Vine = 40,
           BoxWithBolts = 50, MatchRound = 51, MatchRoundWhole = 52, RollWallpaper = 53, ClueBlocker = 54, Pinata = 55,
           Shell = 56, Jar = 57, BonusMatchRound = 58, Cake = 59, JewelryBox = 60, Pomexy = 100);

// What a mold asks for.
NAMED_ENUM(M3MoldKind, None = -1, Cat = 0, Chicken = 1, Fox = 2, Frog = 3, Mouse = 4, Owl = 5, Pig = 6, Rabbit = 7,
           RedBird = 8, Coin = 9, Trash = 10, Chameleon = 20, Souvenir = 30, EvoBomb2 = 40, EvoBomb3 = 41,
           EvoBomb4 = 42, Box = 50, Fireworks = 51, Gold = 52, Honeypot = 53, Ice = 54);

NAMED_ENUM(TetrisFigureType, None = -1, HorLine = 0, VertLine = 1, LetterTDown = 2, LetterTLeft = 3, LetterTRight = 4,
           LetterTUp = 5, Square = 6, LetterS1 = 7, LetterS2 = 8, LetterS3 = 9, LetterS4 = 10, LetterG1 = 11,
           LetterG2 = 12, LetterG3 = 13, LetterG4 = 14, LetterG5 = 15, LetterG6 = 16, LetterG7 = 17, LetterG8 = 18);

// Rows grow downwards: Up is the row before.
NAMED_ENUM(M3Direction, None = -1, Up = 0, UpRight = 1, UpLeft = 2, Right = 3, Down = 4, DownRight = 5, DownLeft = 6,
           Left = 7, Center = 8);

// The side of a cell that the pointer of the level editor is on.
NAMED_ENUM(LevelGridCellSide, kNone = 0, kCenter = 1, kTop = 2, kBottom = 3, kLeft = 4, kRight = 5);

NAMED_ENUM(M3WallLikeAlignment, Unknown = -1, Horizontal = 0, Vertical = 1, FirstQuad = 100, SecondQuad = 101,
           ThirdQuad = 102, FourthQuad = 103, LeftToRight = 300, RightToLeft = 301, UpToDown = 302, DownToUp = 303,
           UpToRight = 304, RightToUp = 305, RightToDown = 306, DownToRight = 307, DownToLeft = 308, LeftToDown = 309,
           LeftToUp = 310, UpToLeft = 311, CenterToRight = 312, RightToCenter = 313, CenterToDown = 314,
           DownToCenter = 315, CenterToLeft = 316, LeftToCenter = 317, CenterToUp = 318, UpToCenter = 319);

NAMED_ENUM(M3WayEntityKind, None = -1, HeartWay = 0);

// The layer a blocker belongs to.
NAMED_ENUM(M3BlockerKind, kNone = 0, kCell = 1, kElement = 2, CellDynamic = 3);

// A cover that lies on a cell; Slime lies over topazes.
NAMED_ENUM(M3CellBlockerKind, None = 0, Snow = 1, Honey = 2, Slime = 3);

NAMED_ENUM(M3CellDynamicBlockerKind, None = 0, Mist = 1);

// What lies on a piece.
NAMED_ENUM(M3ElementBlockerKind, kNone = 0, Chain = 1, Ice = 2, Gold = 3, Turn = 4, Vine = 5);

NAMED_ENUM(M3LevelKind, Unset = -1, Main = 0, Puzzle = 1, LevelOfTheDay = 2, GoldenRush = 3, Roulette = 10,
           ShuffleTest = 101);

NAMED_ENUM(M3LimitKind, None = 0, Turn = 1, Time = 2);

NAMED_ENUM(MatchStrategyType, Line = 0, Tap2 = 1, Swap = 2);

// How a piece leaves its cell.
NAMED_ENUM(M3DropType, kNone = 0, kDown = 1, kSlideLeft = 2, kSlideRight = 3, kExit = 4, kTeleport = 5);

NAMED_ENUM(M3SelectionResult, None = -1, Failed = 0, Selected = 1, Deselected = 2, Skip = 3);

NAMED_ENUM(InputType, TouchStart = 0, TouchMove = 1, TouchEnd = 2, Click = 3);

NAMED_ENUM(UIHelpDialogType, None = -1, EvoBomb2 = 0, EvoBomb3 = 1, EvoBomb4 = 2, KiteCount = 3, EvoBombMatch = 4,
           EvoBombMatch3 = 5, DynamiteKiteCount = 6, CollectFiveMarbles = 7, DoubleTapEvoBomb2 = 8,
           DoubleTapEvoBomb3 = 9, DoubleTapEvoBomb4 = 10, PuzzleStars = 11);

// Why a piece is hurt.
NAMED_ENUM(M3DamageType, Default = 0, NearbyDamage = 1, Activation = 3, BonusCombo = 4, DropOut = 5, Kite = 20,
           HoneyPotKite = 21, EvoBomb = 24, Ray = 25, Lightning = 26, KeysBunchKite = 27, HeartsDestroyReason = 30,
           ShovelDefault = 99, ShovelHit = 100, ShovelThrow = 101, UFO = 102, Firepump = 103, Earthquake = 104,
           NearbyInfluence = 130, RocketDamage = 131);

NAMED_ENUM(M3NearbyDamageType, kNone = 0, kElem = 1, kWall = 2, kDestroyableWall = 3, kElemPseudo = 4);

NAMED_ENUM(M3BoosterKind, None = -1, Shovel = 0, UFO = 1, Tornado = 2, ReverseTurn = 3, Cross = 4, AddTurns0 = 20,
           AddTurns1 = 21, AddTurns5 = 23, Dummy = 30, Lightning = 40, DoubleKite = 41, LinePlusBomb = 42, Bomb = 43,
           Spring = 44);

NAMED_ENUM(PreBoosterType, None = -1, KitePlusBomb = 0, Lightning = 1, DoubleKite = 2, Bomb = 3, Spring = 4);
using PreBoosterCounts = std::map<PreBoosterType, int>;

NAMED_ENUM(ShakeReason, None = -1, Kite = 0, Evobomb2 = 1, Evobomb3 = 2, Evobomb4 = 3, Spring = 4, Combo = 5);

NAMED_ENUM(M3RewardKind, None = -1, Coins = 0);

}  // namespace engine
