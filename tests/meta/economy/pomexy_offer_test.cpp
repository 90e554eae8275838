/*
 * Fills the mascot's suitcase with PomexyOffer alone, without offers or windows, and checks that
 * its presents reach the reward cache once and that the mascot then goes away.
 */
#include "meta/economy/mascot/pomexy_offer.h"

#include "game/profile/cached_rewards.h"
#include "game/profile/level_progress.h"
#include "meta_test.h"

namespace meta {
namespace {

using engine::M3ElementKind;
using game::RewardType;
namespace UserData = game::UserData;

TEST_F(MetaTest, TheMascotGivesAFullSuitcaseAwayAndStaysAwayForADay) {
    PomexyOffer offer;
    UserData::SetLevelIndex(21);
    EXPECT_FALSE(offer.IsPomexyAvaliable(-1));
    UserData::SetLevelIndex(22);
    EXPECT_TRUE(offer.IsPomexyAvaliable(-1));

    offer.IncreasePomexyOffer(M3ElementKind::EvoBomb2);  // worth nothing
    EXPECT_EQ(offer.GetPomexyChest().scores, 0);
    for (int i = 0; i < 37; ++i) offer.IncreasePomexyOffer(M3ElementKind::Lightning);
    offer.CheckPomexyOffer();
    // 37 pieces at 4 points each make 148, and the check must leave them untouched. The next piece
    // fills the suitcase.
    EXPECT_EQ(offer.GetPomexyChest().scores, 148) << "not full yet";
    offer.IncreasePomexyOffer(M3ElementKind::Spring);
    offer.CheckPomexyOffer();
    // The second check finds an empty suitcase; each present below must still be cached once, not
    // twice.
    offer.CheckPomexyOffer();
    for (const RewardType present :
         {RewardType::Prebooster_Lightning, RewardType::Prebooster_Bomb_Line, RewardType::Prebooster_DoubleKite})
        EXPECT_EQ(UserData::GetCachedReward(present), 1);
    EXPECT_FALSE(offer.IsPomexyAvaliable(-1));
    EXPECT_EQ(offer.GetPomexyChest().scores, 0);
}

}  // namespace
}  // namespace meta
