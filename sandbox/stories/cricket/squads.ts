import { team } from '../teams';

export const CRICKET_TEAMS = [
  team('101', 'Mumbai Indians', 'MI', '#004BA0', 'Rohan Khanolkar, Devang Pandit, Aryan Sawant, Kabir Naik'),
  team(
    '102',
    'Chennai Super Kings',
    'CSK',
    '#FACC15',
    'Arvind Subbu, Karthik Raman, Naveen Selvan, Dhruv Iyer',
  ),
  team('103', 'Royal Challengers', 'RCB', '#EC1C24', 'Nikhil Gowda, Varun Hegde, Samarth Rao, Yash Kulkarni'),
  team('104', 'Kolkata Knight Riders', 'KKR', '#3A0CA3', 'Arnab Sen, Ritwik Ghosh, Sourav Pal, Ishan Dutta'),
  team('105', 'Delhi Capitals', 'DC', '#0078BC', 'Kunal Sehrawat, Aman Rathi, Parth Malhotra, Lakshay Dagar'),
  team('106', 'Punjab Kings', 'PBKS', '#DD1F2E', 'Gurnoor Sidhu, Harman Gill, Jaspreet Brar, Tanveer Sandhu'),
  team('107', 'Sunrisers Hyderabad', 'SRH', '#FF822A', 'Tejas Reddy, Rahul Varma, Vamsi Naidu, Akhil Rao'),
  team('108', 'Gujarat Titans', 'GT', '#1C1C1C', 'Harsh Patel, Jay Solanki, Mihir Desai, Dhaval Shah'),
];

export const CRICKET_NATIONS = [
  team('201', 'India', 'IND', '#1D4ED8', 'Rohan Khanolkar, Arvind Subbu, Nikhil Gowda, Gurnoor Sidhu'),
  team('202', 'Australia', 'AUS', '#D4A017', 'Jack Merrow, Tom Halloran, Liam Prentice, Noah Whitcombe'),
  team('203', 'England', 'ENG', '#1E3A8A', 'Harry Coldwell, Ben Ashdown, Will Thackray, Sam Ridley'),
  team('204', 'New Zealand', 'NZ', '#111827', 'Finn Marlow, Caleb Tait, Josh Rangi, Luke Harwood'),
];
