namespace Orvane;

/// <summary>What a question about an opponent is about.</summary>
public enum QUESTION_SUBJECT { PLAY, PLAYER_STATS, PLAYER_STAT_GROUP, TEAM_STAT_GROUP }
